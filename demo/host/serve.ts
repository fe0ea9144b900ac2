import type { AddressInfo } from 'node:net'
import { serve } from '@hono/node-server'
import { Hono } from 'hono'
import { platform } from '../index'
import { streamCamera } from '../server/outside/camera'
import { clientFrom } from './client'
import { platformPaths } from './paths'

/** Serves the built client and the platform at one address; port 0 takes any free one. */
export function listen({ port = 0, host = '127.0.0.1', folder = 'dist' } = {}): Promise<{
  port: number
  close: () => void
}> {
  const client = clientFrom(folder)
  const all = new Hono()
  all.all('*', (c) => (platformPaths.test(c.req.path) ? platform : client).fetch(c.req.raw))
  return new Promise((resolve, reject) => {
    // Only the caller ends a connection: closed just as it is used again, it would lose the call.
    const serverOptions = { keepAliveTimeout: 0 }
    const server = serve({ fetch: all.fetch, port, hostname: host, serverOptions }, (address: AddressInfo) =>
      resolve({ port: address.port, close: () => server.close() }),
    )
    server.on('upgrade', streamCamera)
    server.on('error', reject)
  })
}
