import { once } from 'node:events'
import { Worker } from 'node:worker_threads'
import { chromium, type Browser, type Page } from 'playwright-core'
import { afterAll, beforeAll } from 'vitest'
import { findBrowser } from '../scripts/browser.mjs'
import { bePatient } from './patience'

const quiet = ['gpu', 'quic', 'background-networking', 'component-update', 'sync'].map((name) => `--disable-${name}`)

let browser: Browser
let server: Worker | undefined
let served = process.env.TEST_ADDRESS

async function serve() {
  server = new Worker('./tests/server.mjs', { execArgv: [] })
  const [port] = await once(server, 'message')
  served = `http://localhost:${port}`
}

async function stopServing() {
  if (!server) return
  const ended = once(server, 'exit')
  server.postMessage('end')
  await ended
}

/** Prefers Chromium's headless shell, which needs a third less processor time than the full browser. */
async function launch() {
  const executablePath = findBrowser('chromium-headless-shell')
  // Playwright's own handlers would keep Ctrl-C from ending the test run.
  const signals = { handleSIGINT: false, handleSIGTERM: false, handleSIGHUP: false }
  browser = await chromium.launch({ executablePath, args: [...quiet, '--no-first-run'], timeout: 0, ...signals })
}

/** An answer that a test alters may still be on its way. Nobody waits for it any more, so it can't fail the run. */
async function close() {
  const pages = browser?.contexts().flatMap((context) => context.pages()) ?? []
  await Promise.all(pages.map((page) => page.unrouteAll({ behavior: 'ignoreErrors' })))
  await browser?.close()
}

// Every test file has a platform of its own, so it finds the same records whichever others run beside it.
beforeAll(async () => void (await Promise.all([served ?? serve(), launch()])))
afterAll(() => close().then(stopServing))

/**
 * Counts a call from `fetch` until its text is read, for `quiet`. The browser's own events leave a gap between one
 * call's end and the start of the call that its answer sets off.
 */
const countOpenCalls = `
  window.openCalls = 0
  for (const [owner, name] of [[window, 'fetch'], [Response.prototype, 'text']]) {
    const original = owner[name]
    owner[name] = function (...given) {
      window.openCalls++
      return original.apply(this, given).finally(() => window.openCalls--)
    }
  }`

/** Takes away what the oldest web views lack, so that every test also shows that the client does without it. */
const growOld = `
  for (const [owner, names] of [
    [Array, 'fromAsync'],
    [Array.prototype, 'at findLast findLastIndex toReversed toSorted toSpliced with'],
    [String.prototype, 'at isWellFormed toWellFormed'],
    [Object, 'hasOwn groupBy'],
    [Map, 'groupBy'],
    [Set.prototype, 'union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom'],
    [Promise, 'withResolvers try'],
    [Iterator.prototype, 'map filter take drop flatMap reduce toArray forEach some every find'],
    [RegExp, 'escape'],
    [URL, 'canParse parse'],
    [Crypto.prototype, 'randomUUID'],
    [AbortSignal, 'abort any timeout'],
    [AbortSignal.prototype, 'reason throwIfAborted'],
    [HTMLElement.prototype, 'inert'],
    [Document.prototype, 'onbeforeinput'],
    [HTMLInputElement.prototype, 'showPicker'],
    [window, 'structuredClone scheduler'],
  ])
    for (const name of names.split(' ')) delete owner[name]`

/** The calls under way never end when a page's last route does, so a page that had a route keeps one. */
function keepRouting(page: Page) {
  const { route } = page
  page.route = async (...given) => {
    page.route = route
    await page.context().route('never:', () => {})
    return page.route(...given)
  }
}

/** Where the client and the demo platform are served. */
export const address = () => served!

/** Opens the client on a new phone. `bound` skips scanning the server's code, and `calm` asks for reduced motion. */
export async function openClient({ bound = true, calm = false } = {}): Promise<Page> {
  const phone = { viewport: { width: 390, height: 844 }, locale: 'zh-CN', hasTouch: true }
  const context = await browser.newContext({ ...phone, reducedMotion: calm ? 'reduce' : 'no-preference' })
  context.setDefaultTimeout(30_000)
  if (bound)
    await context.addInitScript((url) => {
      if (localStorage.getItem('pm:url')) return
      localStorage.setItem('pm:url', JSON.stringify(url))
      localStorage.setItem('pm:result', '"demo"')
    }, address())
  await context.addInitScript(growOld)
  await context.addInitScript(countOpenCalls)
  const page = await context.newPage()
  await bePatient(page)
  keepRouting(page)
  await page.goto(address())
  return page
}
