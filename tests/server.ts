import { execFileSync } from 'node:child_process'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    address: string
  }
}

/** Serves the built client with the demo platform once per run. TEST_ADDRESS names a server that runs already. */
export default async function ({ provide }: TestProject) {
  const running = process.env.TEST_ADDRESS
  if (running) return provide('address', running)
  // A process of its own: this one is set up for tests, and the build would be too.
  execFileSync(process.execPath, ['scripts/build.mjs'], { stdio: 'inherit' })
  const { listen } = (await import(
    /* @vite-ignore */ `${process.cwd()}/build/server/serve.js`
  )) as typeof import('../demo/host/serve')
  const server = await listen()
  provide('address', `http://localhost:${server.port}`)
  return () => server.close()
}
