import { getRequestListener } from '@hono/node-server'
import type { Plugin } from 'vite'
import { platformPaths } from './paths'

const noScreen = '\0no-screen'

/**
 * Mounts the demo platform in the development server, where it reloads with its source.
 * The platform reads the record families and needs none of their components.
 */
export const demoPlatform = (): Plugin => ({
  name: 'demo-platform',
  enforce: 'pre',
  apply: (_, { mode }) => mode !== 'test',
  resolveId: (source, _, { ssr }) => (ssr && source.endsWith('.vue') ? noScreen : undefined),
  load: (id) => (id === noScreen ? 'export default {}' : undefined),
  configureServer(server) {
    server.httpServer?.on('upgrade', async (request, socket, head) => {
      if (!platformPaths.test(request.url ?? '')) return
      const { streamCamera } = await server.ssrLoadModule('/demo/server/outside/camera.ts')
      streamCamera(request, socket, head)
    })
    server.middlewares.use(async (request, response, next) => {
      if (!platformPaths.test(request.url ?? '')) return next()
      try {
        const { platform } = (await server.ssrLoadModule('/demo/index.ts')) as typeof import('../index')
        await getRequestListener(platform.fetch)(request, response)
      } catch (error) {
        next(error)
      }
    })
  },
})
