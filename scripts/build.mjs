// Builds the client into dist/ and the demo platform into build/server/, unless they are built already.
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { sources, stampOf } from './stamp.mjs'

const stamp = 'build/stamp.json'
const now = sources()
const isBuilt = existsSync(stamp) && readFileSync(stamp, 'utf8') === stampOf(now)

if (!isBuilt) {
  console.log('Building the client and the demo platform ...')
  process.env.NODE_ENV = 'production'
  const { build } = await import('vite')
  await build({ logLevel: 'error' })
  await build({
    logLevel: 'error',
    publicDir: false,
    build: { ssr: 'demo/host/serve.ts', outDir: 'build/server', emptyOutDir: true },
  })
  mkdirSync('build', { recursive: true })
  writeFileSync(stamp, stampOf(now))
}
