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
  console.error('测试需要 Chromium 浏览器：请安装 Chromium 或 Chrome，或用环境变量 CHROMIUM_PATH 指出它的位置。')
  process.exit(1)
}

install()
installBrowser()

const node = (file, ...words) => run(process.execPath, file, ...words)
const report = 'build/test-report.json'

rmSync(report, { force: true })

const typed = node('node_modules/vue-tsc/bin/vue-tsc.js', '--noEmit')
const passed = node('node_modules/vitest/vitest.mjs', 'run', '--reporter=default', '--reporter=json', `--outputFile=${report}`)

if (existsSync(report)) {
  const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, 'utf8'))
  console.log(`${numPassedTests} passed, ${numFailedTests} failed`)
}
process.exit(typed && passed ? 0 : 1)
