import { expect, test } from 'vitest'
import { everyFamily } from '@/areas/trials'
import type { nav, Query } from '@/navigation'
import { routes } from '@/navigation/route-table'
import { screensOfArea } from '@/records'
import { nodeKey } from '@/records/cards/levels'
import { fieldsOf } from '@/records/form/input'
import { flatTable, groupedTable, systemTable } from '@/shell/menus'
import { enter, openScreen, popup } from './drive'
import { navigation } from './drive/screens'

/**
 * The query keys that carry an id or a packed value: first those of hand-written screens, then those of the families.
 */
const keys = new Set([
  ...`entityID taskID pid fileid filesectionid cpdid adId relationID draft step contype secPurchaseType powercode year month
    pars pro con list str row person copylist groups files`.split(/\s+/),
  ...everyFamily.flatMap(({ family: { list, details, form, files = {} } }) =>
    [
      details?.id,
      details?.handed,
      list?.below && nodeKey(list.below),
      ...Object.values(files).flatMap(Object.values),
      ...fieldsOf(form).map((field) => 'screen' in field && field.screen),
    ].filter(Boolean),
  ),
])

const queryOf = (value: string) => Object.fromEntries([...keys].map((key) => [key, value]))

/** Broken packed values. Where a key expects an id, each of them also serves as an unknown id. */
const broken = ['{"cut', 'null', '7', '[]', '[null]']

const ofEngine = new Set(
  everyFamily.flatMap(({ family }) => Object.keys(screensOfArea([{ ...family, screens: undefined }]))),
)

/** The engine's screens share their code, so each gets only one broken value. Every screen gets an empty record. */
const valuesFor = (path: string, turn: number) => [
  '{}',
  ...(ofEngine.has(path) ? [broken[turn % broken.length]!] : broken),
]

/** This screen is blank on purpose, and no other screen opens it. */
const bare = 'pageJ/ProcessInstance/ProcessInstanceDetails'

type Visit = (path: string, query: Query) => Promise<{ faults: string[]; empty?: string }>

/** Runs inside the page, which spares thousands of round trips. Each visit gives what was wrong with its screen. */
function visitor(navigate: typeof nav): Visit {
  let faults: string[] = []
  let underWay = 0
  console.error = (error) => faults.push(String(error))
  addEventListener('error', ({ message }) => faults.push(message))
  // Thousands of screens need not be painted.
  document.body.style.opacity = '0'

  // Opening a screen changes no data, so each call goes to the platform once and its answer is reused.
  const answers = new Map<string, Promise<{ status: number; text: string }>>()
  const send = fetch
  window.fetch = async (address, request) => {
    const question = `${address} ${request?.body}`
    const asked =
      answers.get(question) ??
      send(address, request).then(async (answer) => ({ status: answer.status, text: await answer.text() }))
    answers.set(question, asked)
    underWay++
    const { status, text } = await asked.finally(() => underWay--)
    if (status !== 200 || text.includes('服务器内部错误')) faults.push(`the platform fails at ${address}`)
    return Object.assign(new Response(text, { status }), { text: async () => text })
  }

  const front = () => [...document.querySelectorAll<HTMLElement>('.screen')].findLast(({ style }) => !style.display)!
  const shown = (selector: string, within: ParentNode = document) =>
    [...within.querySelectorAll<HTMLElement>(selector)].find((element) => element.checkVisibility())
  const waiting = () => underWay || shown('.van-loading', front()) || shown('.van-toast--unclickable')
  const blank = () => !front().querySelector<HTMLElement>('.body')!.innerText.trim() && !shown('input, iframe', front())
  const pause = (ms: number) => new Promise((done) => setTimeout(done, ms))

  return async (path, query) => {
    faults = []
    await navigate.open(path, query)
    const unsettled = () => waiting() || (blank() && !shown('.van-dialog'))
    const limit = performance.now() + 30_000
    await pause(0)
    while (unsettled() && performance.now() < limit) await pause(5)
    if (unsettled()) faults.push(waiting() ? 'it keeps waiting' : 'it stays blank')
    faults.push(
      ...(front().innerText.match(/.{0,20}(undefined|NaN|Invalid|\[object|页面加载失败|页面不存在).{0,20}/g) ?? []),
    )
    const empty = shown('.empty', front())?.innerText
    shown('.van-dialog__confirm')?.click()
    await navigate.switchTab('pages/Mine/index')
    return { faults, empty }
  }
}

/** Opens each screen with each of its queries, on a few phones at once. */
async function walk(screens: [path: string, queries: Query[]][]) {
  const left = [...screens]
  const seen: { opened: string; faults: string[]; empty?: string }[] = []
  async function phone() {
    const page = await enter()
    const visit = await (await page.evaluateHandle<typeof nav>(navigation)).evaluateHandle(visitor)
    while (left.length) {
      // Neighbouring screens go to the same phone, since they need the same area's code.
      const visits = left.splice(0, 20).flatMap(([path, queries]) => queries.map((query) => ({ path, query })))
      const found = await visit.evaluate(async (visit, visits) => {
        const found = []
        for (const { path, query } of JSON.parse(visits))
          found.push({ opened: `${path} ${query.entityID ?? ''}`, ...(await visit(path, query)) })
        return found
      }, JSON.stringify(visits))
      seen.push(...found)
    }
    await page.context().close()
  }
  await Promise.all([phone(), phone(), phone()])
  return seen
}

test('every screen says something without its query and with a broken one', async () => {
  const paths = [...routes.keys()].filter((path) => path !== bare)
  const seen = await walk(paths.map((path, turn) => [path, [{}, ...valuesFor(path, turn).map(queryOf)]]))
  expect(seen.flatMap(({ opened, faults }) => faults.map((fault) => `${opened}: ${fault}`))).toEqual([])
})

/** These screens show no data at first: one waits for the phone's position, the other for a month to be chosen. */
const asking = ['pageC/Attendance/index', 'pageH/OA/WorkReport/WorkReportMonthlyExport/index']

test('every function of the menus has something to show', async () => {
  const rows = [flatTable, ...groupedTable, ...systemTable].flatMap((menu) => Object.values(menu).flat())
  const paths = new Set(rows.map(({ url }) => url).filter((url) => routes.has(url) && !asking.includes(url)))
  const seen = await walk([...paths].map((path) => [path, [{ name: routes.get(path)!.title }]]))
  expect(seen.filter(({ faults, empty }) => faults.length || empty)).toEqual([])
})

test('a sheet of years opens at this year, and then at the chosen one', async () => {
  const page = await enter()
  const form = await openScreen(page, 'pageK/SectionManage/BiddingPlan/update')
  const inView = (year: number) =>
    popup(page)
      .getByRole('option', { name: String(year) })
      .evaluate((option) => {
        const { top, bottom } = option.getBoundingClientRect()
        const list = option.closest('[role=listbox]')!.getBoundingClientRect()
        return top >= list.top && bottom <= list.bottom
      })
  const thisYear = new Date().getFullYear()
  const field = form.locator('[data-field=bpYear] button').first()
  await field.click()
  expect(await inView(thisYear)).toBe(true)
  await popup(page)
    .getByRole('option', { name: String(thisYear - 19) })
    .click()
  await popup(page).waitFor({ state: 'hidden' })
  await field.click()
  expect(await inView(thisYear - 19)).toBe(true)
})

test('a long tab leaves no gap below a short one', async () => {
  const page = await enter()
  const form = await openScreen(page, 'pageD/ContractManage/ContractSigning/ServiceContract/update')
  const tabs = (await form.locator('.van-tabs').boundingBox())!
  const shown = (await form.locator('.van-tab__panel > div:not([inert])').boundingBox())!
  expect(tabs.y + tabs.height - (shown.y + shown.height)).toBeLessThan(20)
})
