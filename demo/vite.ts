import { getRequestListener } from '@hono/node-server'
import type { Plugin } from 'vite'

/** What the platform answers; every other path is the client's. */
export const platformPaths = /^\/(api|pm|tvbpm|fileServer|tvx|MapApi|intelligentSafetyService|Icons)\//

/** Mounts the demo platform in the development server, where it reloads with its source. */
export const demoPlatform = (): Plugin => ({
  name: 'demo-platform',
  configureServer(server) {
    server.middlewares.use(async (request, response, next) => {
      if (!platformPaths.test(request.url ?? '')) return next()
      try {
        const { platform } = (await server.ssrLoadModule('/demo/index.ts')) as typeof import('./index')
        await getRequestListener(platform.fetch)(request, response)
      } catch (error) {
        next(error)
      }
    })
  },
})
