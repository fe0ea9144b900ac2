// Builds the client into dist/ and the demo platform into build/server/, unless they are built already.
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

/** Changes with every source file and every build setting. */
function sources() {
  const files = ['src', 'demo'].flatMap((folder) =>
    readdirSync(folder, { recursive: true }).map((name) => join(folder, name)),
  )
  const changed = [...files, 'index.html', 'vite.config.ts', 'package-lock.json'].map((file) => statSync(file).mtimeMs)
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'))
  return JSON.stringify([files.length, Math.max(...changed), settings.sort()])
}

const stamp = 'build/stamp.json'
const now = sources()
const isBuilt = existsSync(stamp) && existsSync('dist/index.html') && readFileSync(stamp, 'utf8') === now

if (!isBuilt) {
  console.log('Building the client and the demo platform ...')
  process.env.NODE_ENV = 'production'
  const { build } = await import('vite')
  await build({ logLevel: 'error' })
  await build({
    logLevel: 'error',
    publicDir: false,
    build: { ssr: 'demo/serve.ts', outDir: 'build/server', emptyOutDir: true },
  })
  mkdirSync('build', { recursive: true })
  writeFileSync(stamp, now)
}
