import { install } from './install.mjs'

install()
const { createServer } = await import('vite')
const port = Number(process.env.PORT ?? 8085)
const server = await createServer({ server: { port, strictPort: true, host: process.env.HOST ?? '127.0.0.1' } })
await server.listen()
console.log(
  `http://localhost:${port}   login code demo#http://localhost:${port}   accounts demo, leader, director; password Demo@2026`,
)
