import { networkInterfaces } from 'node:os'
import { install } from './install.mjs'

install()
await import('./build.mjs')

const { listen } = await import('../build/server/serve.js')
const port = Number(process.env.PORT ?? 8085)
const host = process.env.HOST ?? '127.0.0.1'
await listen({ port, host }).catch((error) => {
  if (error.code !== 'EADDRINUSE') throw error
  console.error(`Port ${port} is taken; PORT=... npm start takes another.`)
  process.exit(1)
})
// The client finds the map service by replacing ":8085" in the server's address with ":7250".
if (port === 8085)
  await listen({ port: 7250, host }).catch(() =>
    console.log('Port 7250 is taken: the map service answers at the main port only.'),
  )

console.log(`
Client      http://localhost:${port}
Login code  demo#http://localhost:${port}
Accounts    demo, leader, director, newcomer; password Demo@2026`)

if (host !== '127.0.0.1' && host !== 'localhost') {
  const { default: qrcode } = await import('qrcode')
  const addresses = Object.values(networkInterfaces())
    .flat()
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
  for (const { address } of addresses) {
    const client = `http://${address}:${port}`
    const code = `demo#${client}`
    console.log(`
On a phone in the same network
Client      ${client}
Login code  ${code}
${await qrcode.toString(code, { type: 'terminal', small: true })}`)
  }
}
