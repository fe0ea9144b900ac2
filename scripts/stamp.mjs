import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'

const changed = (file) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0

/** Changes with every source file and every build setting. */
export function sources() {
  const files = ['src', 'demo', 'public', 'static'].flatMap((folder) =>
    readdirSync(folder, { recursive: true }).map((name) => join(folder, name)),
  )
  const times = [...files, 'index.html', 'vite.config.ts', 'package.json', 'package-lock.json'].map(changed)
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'))
  return [files.length, Math.max(...times), settings.sort()]
}

/** Names what was built too: the Android build writes into the same folder, with another platform's key. */
export const stampOf = (sources, client = 'dist/index.html') => JSON.stringify([sources, changed(client)])
