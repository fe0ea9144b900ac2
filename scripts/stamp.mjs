import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'

const changed = (file) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0

/** A fingerprint of the source files and build settings. When it changes, the client must be built again. */
export function sources() {
  const files = ['src', 'demo', 'public', 'static'].flatMap((folder) =>
    readdirSync(folder, { recursive: true }).map((name) => join(folder, name)),
  )
  const times = [...files, 'index.html', 'vite.config.ts', 'package.json', 'package-lock.json'].map(changed)
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'))
  return [files.length, Math.max(...times), settings.sort()]
}

/**
 * The stamp includes the time of the built page, because `npm run android` also writes into dist/, possibly with
 * another platform's key.
 */
export const stampOf = (sources, client = 'dist/index.html') => JSON.stringify([sources, changed(client)])
