import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const usual = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
]

/** The Chromium that the tests drive: CHROMIUM_PATH, or one of the usual names on the PATH. */
export function findBrowser() {
  const folders = (process.env.PATH ?? '').split(delimiter)
  const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']
  const known = names.flatMap((name) => folders.map((folder) => join(folder, name)))
  return [process.env.CHROMIUM_PATH, ...known, ...usual].find((path) => path && existsSync(path))
}
