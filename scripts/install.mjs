import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

process.chdir(fileURLToPath(new URL('..', import.meta.url)))

export function run(command, ...words) {
  const { status, error } = spawnSync(command, words, { stdio: 'inherit', shell: process.platform === 'win32' })
  if (error) console.error(`${command}: ${error.message}`)
  return status === 0
}

const [major, minor] = process.versions.node.split('.').map(Number)
if (!(major === 20 ? minor >= 19 : major === 22 ? minor >= 12 : major > 22)) {
  console.error(`This is Node.js ${process.versions.node}. The client needs 20.19+ or 22.12+.`)
  process.exit(1)
}

const packagesIn = (file) => (existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')).packages : {})

function isInstalled() {
  const present = packagesIn('node_modules/.package-lock.json')
  return Object.entries(packagesIn('package-lock.json')).every(
    ([path, { version, optional }]) => !path || optional || present[path]?.version === version,
  )
}

/** Installs the packages unless they are there in the locked versions. */
export function install() {
  if (isInstalled()) return
  console.log('Installing packages ...')
  if (!run('npm', 'ci', '--include=dev', '--no-audit', '--no-fund')) process.exit(1)
}
