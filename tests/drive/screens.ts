import type { Locator, Page, Request } from 'playwright-core'
import { expect, vi } from 'vitest'
import type { Row } from '@/records'
import { address, openClient } from '../app'
import { bePatient } from '../patience'
import { button, front, press } from './press'
import { sessionOf } from './platform'

interface Watch {
  underWay: Set<Request>
  faults: string[]
}

const watches = new WeakMap<Page, Watch>()

/** Starts to note the page's calls and everything that goes wrong on it. */
function watch(page: Page): Watch {
  if (watches.has(page)) return watches.get(page)!
  const noted: Watch = { underWay: new Set(), faults: [] }
  watches.set(page, noted)
  page.on('request', (request) => noted.underWay.add(request))
  page.on('requestfinished', (request) => noted.underWay.delete(request))
  page.on('requestfailed', (request) => noted.underWay.delete(request))
  page.on('pageerror', (error) => noted.faults.push(String(error)))
  page.on('console', (message) => {
    if (message.type() === 'error' && !message.text().startsWith('Failed to load')) noted.faults.push(message.text())
  })
  page.on('response', (response) => {
    if (!response.ok() && ['fetch', 'xhr'].includes(response.request().resourceType()))
      noted.faults.push(`${response.status()} ${new URL(response.url()).pathname}`)
  })
  return noted
}

/** Waits until all calls are answered and their results are drawn, including calls that those results set off. */
export async function quiet(page: Page) {
  const { underWay } = watch(page)
  const answered = () =>
    expect(
      [...underWay].map((request) => request.url()),
      'calls under way',
    ).toEqual([])
  const openAfterFrame = 'new Promise((done) => requestAnimationFrame(() => setTimeout(() => done(window.openCalls))))'
  do await vi.waitFor(answered, { interval: 10 })
  while ((await page.evaluate(openAfterFrame)) || underWay.size)
}

/**
 * A script that finds the client's `nav` inside the page. A build exports it from its entry script, and the development
 * server serves it as a file of its own.
 */
export const navigation = `(async () => {
  const files = performance.getEntriesByType('resource').map(({ name }) => name)
  const source = files.find((name) => name.includes('/src/navigation/stack.ts'))
  const shared = await import(source ?? document.querySelector('script[type=module][src]').src)
  return Object.values(shared).find((part) => part?.relaunch)
})()`

const navigate = (page: Page, way: 'open' | 'relaunch' | 'switchTab', path: string, query: Row = {}) =>
  page.evaluate(`${navigation}.then((nav) => nav.${way}(${JSON.stringify(path)}, ${JSON.stringify(query)}))`)

/** The screen with this path, once it lies on top. */
export async function at(page: Page, path: string): Promise<Locator> {
  const screen = page.locator(`.screen[data-path="${path}"]:visible`)
  await screen.waitFor()
  return screen
}

/** Opens a screen by its path, as another screen would, and waits until it has loaded its data. */
export async function openScreen(page: Page, path: string, query?: Row): Promise<Locator> {
  watch(page)
  await navigate(page, 'open', path, query)
  const screen = await at(page, path)
  await settled(page)
  return screen
}

export async function settled(page: Page) {
  await front(page).locator('.wait:visible').first().waitFor({ state: 'hidden' })
  await quiet(page)
}

export const goBack = (page: Page) => front(page).locator('.van-nav-bar__left').click()

export async function search(list: Locator, keyword: string) {
  await list.getByRole('searchbox').fill(keyword)
  await list.getByRole('searchbox').press('Enter')
}

/** Uploads one file on an upload screen, presses "完成", and gives the platform's row for that file. */
export async function upload(screen: Locator, name: string): Promise<Row> {
  const isPicture = name.endsWith('.png')
  const file = { name, mimeType: isPicture ? 'image/png' : 'application/pdf', buffer: Buffer.from('file') }
  const input = screen.locator('input[type=file]').nth(isPicture ? 0 : -1)
  const answer = await during(screen.page().waitForResponse(/uploadFile/), () => input.setInputFiles(file))
  const [row] = (await answer.json()).data
  await press(screen, /完成/)
  await screen.waitFor({ state: 'hidden' })
  return row
}

/** Logs another account in on this phone. All screens are closed, and the personal centre is shown. */
export async function actAs(page: Page, account: string) {
  const userinfo = await sessionOf(account)
  const kept = { userinfo, token: userinfo.token, username: userinfo.user.name, userID: userinfo.user.id }
  await page.evaluate((kept) => {
    for (const [key, value] of Object.entries(kept)) localStorage.setItem(`pm:${key}`, JSON.stringify(value))
  }, kept)
  await navigate(page, 'relaunch', 'pages/Mine/index')
}

/** A new phone on which this account is logged in. It shows no animations, unless `calm` is false. */
export async function enter(account = 'demo', { calm = true } = {}): Promise<Page> {
  const page = await openClient({ calm })
  await at(page, 'pages/Login/index')
  watch(page)
  await actAs(page, account)
  return page
}

/**
 * The system ends the app while another one is in front, and the user starts it again. On a phone, the web view may have
 * written only an earlier state of its storage to the disk.
 */
export async function restart(page: Page, onDisk?: Record<string, string>): Promise<Page> {
  await page.evaluate(() => {
    Object.defineProperty(document, 'hidden', { value: true })
    document.dispatchEvent(new Event('visibilitychange'))
  })
  const next = await page.context().newPage()
  await page.close()
  await bePatient(next)
  await next.addInitScript((earlier) => {
    if (!earlier) return
    localStorage.clear()
    Object.assign(localStorage, earlier)
  }, onDisk)
  await next.goto(address())
  return next
}

/** Fills and sends the login screen. Only tests of the login and of the stored account need it; others `enter`. */
export async function typeLogin(page: Page, account: string, password = 'Demo@2026') {
  await page.getByPlaceholder('请输入账号').fill(account)
  await page.getByPlaceholder('请输入密码').fill(password)
  await press(page, '登录')
}

/** Closes all screens and shows the home screen with its menu. */
export async function goHome(page: Page) {
  await navigate(page, 'switchTab', 'pages/Home/index')
  await front(page).locator('[data-router]').first().waitFor()
}

/** Opens a function from the home screen's menu. A function that is used often stands there twice. */
export async function openFunction(page: Page, router: string) {
  await goHome(page)
  await page.locator(`[data-router="${router}"]`).last().click()
}

/** Text that must never reach a person: a missing or unformatted value, a failed lookup, or an unknown screen. */
const slips = /.{0,20}(undefined|null|NaN|Invalid|\[object|加载失败|页面不存在).{0,20}/g

/** Nothing has gone wrong so far, and the screen on top shows nothing that must not reach a person. */
export async function expectSound(page: Page) {
  await settled(page)
  expect(watch(page).faults, 'errors of the page, and calls that nothing answers').toEqual([])
  const shown = await front(page).textContent()
  expect(shown!.match(slips) ?? [], 'slips on the screen').toEqual([])
  expect(await button(page, '重试').count(), `failures on the screen: ${shown!.slice(0, 80)}`).toBe(0)
}

/** What the client says at the moment: its toast, and the messages at its fields. */
export const complaints = async (page: Page) => [
  ...(await page.locator('.van-toast, .van-dialog:visible, [role=alert]').allTextContents()),
  ...watch(page).faults,
]

/**
 * The topmost popup that holds this content. Popups may lie on each other, and a closed one may still be sliding away.
 */
export const popupWith = (page: Page, content: string) =>
  page.locator('.van-popup:visible', { has: page.locator(content) }).last()

export const callTo = (path: string) => (sent: { url(): string }) => new URL(sent.url()).pathname.endsWith(path)

/** Does something and gives what was awaited meanwhile: `during(page.waitForResponse(..), () => press(page, '提交'))`. */
export const during = async <T>(awaited: Promise<T>, deed: () => Promise<unknown>) =>
  (await Promise.all([awaited, deed()]))[0]
