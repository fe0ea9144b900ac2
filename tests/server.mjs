// Serves the built client with a fresh demo platform, on a thread of its own, and names the port.
import { parentPort } from 'node:worker_threads'
import { listen } from '../build/server/serve.js'

parentPort.postMessage((await listen()).port)
// It ends itself: terminated while it reads a request, it would take the whole process down.
parentPort.once('message', () => process.exit())
