import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const programs = [
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
  'chromium-headless-shell',
]

const usual = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
]

/** The Chromium that the tests drive: CHROMIUM_PATH, or one of the usual names on the PATH, `preferred` first. */
export function findBrowser(preferred = 'chromium') {
  const folders = (process.env.PATH ?? '').split(delimiter)
  const names = [preferred, ...programs]
  const known = names.flatMap((name) => folders.map((folder) => join(folder, name)))
  return [process.env.CHROMIUM_PATH, ...known, ...usual].find((path) => path && existsSync(path))
}
