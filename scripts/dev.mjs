import { createServer } from 'vite'

const port = Number(process.env.PORT ?? 8085)
const server = await createServer({ server: { port, strictPort: true, host: process.env.HOST ?? '127.0.0.1' } })
await server.listen()
console.log(`http://localhost:${port}   登录码 demo#http://localhost:${port}   demo / leader / director, Demo@2026`)
