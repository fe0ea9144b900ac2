// Builds the client into dist/, for any web server.
import { install } from './install.mjs'

install()
process.env.NODE_ENV = 'production'
const { build } = await import('vite')
await build()
