import { spawn } from 'node:child_process'
import { existsSync, readFileSync, rmSync } from 'node:fs'
import { findBrowser } from './browser.mjs'
import { install } from './install.mjs'

/** Starts a command without blocking. The promise says whether it succeeded. */
const start = (command, ...words) =>
  new Promise((done) =>
    spawn(command, words, { stdio: 'inherit' })
      .on('error', () => done(false))
      .on('close', (status) => done(status === 0)),
  )

const node = (file, ...words) => start(process.execPath, file, ...words)

/**
 * Installs a browser where there is none and we are root on Linux. The font keeps Chinese text from showing as boxes.
 */
async function installBrowser() {
  if (findBrowser() || process.platform !== 'linux' || process.getuid() !== 0) return
  const add = (browser) => `apt-get install -y -qq --no-install-recommends ${browser} fonts-noto-cjk`
  await start('sh', '-c', `apt-get update -qq; ${add('chromium-headless-shell')} || ${add('chromium')}`)
}

const browser = installBrowser()
install()

const formatted = node('node_modules/prettier/bin/prettier.cjs', '--check', '--log-level', 'warn', '.')
const typed = node('node_modules/vue-tsc/bin/vue-tsc.js', '--noEmit')
const built = node('scripts/build.mjs')

await browser
if (!findBrowser())
  console.error('The tests drive a Chromium: install Chromium or Chrome, or name its file in CHROMIUM_PATH.')

const report = 'build/test-report.json'
rmSync(report, { force: true })

const reporters = ['--reporter=default', '--reporter=json', `--outputFile=${report}`]
const passed = (await built) && findBrowser() && (await node('node_modules/vitest/vitest.mjs', 'run', ...reporters))

if (!(await typed)) console.error('The type check failed, see above.')
if (!(await formatted)) console.error('Some files are not formatted: npm run format')
if (existsSync(report)) {
  const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, 'utf8'))
  console.log(`${numPassedTests} passed, ${numFailedTests} failed`)
}
process.exit(passed && (await typed) && (await formatted) ? 0 : 1)
