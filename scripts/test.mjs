import { existsSync, readFileSync, rmSync } from 'node:fs'
import { findBrowser } from './browser.mjs'
import { install, run } from './install.mjs'

/** Chinese text needs a font too, or every screen is a page of boxes. */
function installBrowser() {
  if (findBrowser()) return
  const isRoot = process.getuid?.() === 0
  if (process.platform === 'linux' && isRoot && run('apt-get', 'update', '-qq'))
    run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', 'chromium', 'fonts-noto-cjk')
  if (findBrowser()) return
  console.error('The tests drive a Chromium: install Chromium or Chrome, or name its file in CHROMIUM_PATH.')
  process.exit(1)
}

install()
installBrowser()

const node = (file, ...words) => run(process.execPath, file, ...words)
const report = 'build/test-report.json'

rmSync(report, { force: true })

const formatted = node('node_modules/prettier/bin/prettier.cjs', '--check', '--log-level', 'warn', '.')
const typed = node('node_modules/vue-tsc/bin/vue-tsc.js', '--noEmit')
const passed = node(
  'node_modules/vitest/vitest.mjs',
  'run',
  '--reporter=default',
  '--reporter=json',
  `--outputFile=${report}`,
)

if (existsSync(report)) {
  const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, 'utf8'))
  console.log(`${numPassedTests} passed, ${numFailedTests} failed`)
}
if (!typed) console.error('The type check failed, see above.')
if (!formatted) console.error('Some files are not formatted: npm run format')
process.exit(formatted && typed && passed ? 0 : 1)
