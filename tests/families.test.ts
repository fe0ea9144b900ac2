import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { Family } from '@/records'
import type { Field } from '@/records/form/input'
import { keyOf } from '@/records/form/rules'
import { flatTable, groupedTable, systemTable } from '@/shell/menus'
import { front, press, signIn } from './app'

const areas = import.meta.glob<{ families?: Family[] }>('../src/areas/*/index.ts', { eager: true })
const families = Object.values(areas).flatMap((area) => area.families ?? [])

const sheet = (page: Page) => page.locator('.van-popup:visible').last()
/** One of several that lie on each other, or are still sliding away. */
const popupWith = (page: Page, content: string) => page.locator('.van-popup:visible', { has: page.locator(content) })

/** A value that nobody formatted, or that isn't there, must not reach a person. */
const slips = /undefined|null|NaN|Invalid|\[object/

async function settled(page: Page, directory: string, file: string) {
  const screen = page.locator(`.screen[data-path="${directory}/${file}"]:visible`)
  await screen.waitFor()
  return screen
}

const fillings: Partial<Record<Field['kind'], (page: Page, box: Locator, field: Field) => Promise<unknown>>> = {
  text: (_, box, field) =>
    box.locator('input').fill('inputmode' in field && field.inputmode ? '13812345678' : '现场记录'),
  area: (_, box) => box.locator('textarea').fill('按图施工，已自检'),
  number: (_, box) => box.locator('input').fill('12'),
  html: (_, box) => box.locator('[contenteditable]').fill('本周完成基础浇筑'),
  day: async (page, box) => {
    await box.locator('button').first().click()
    await sheet(page).locator('.van-calendar__day', { hasText: /^15/ }).first().click()
  },
  month: async (page, box) => {
    await box.locator('button').first().click()
    await sheet(page).locator('.van-picker__confirm').click()
  },
  ...Object.fromEntries(
    ['year', 'choice', 'dictionary'].map((kind) => [
      kind,
      async (page: Page, box: Locator) => {
        const answers = box.getByRole('radio')
        if (await answers.count()) return answers.first().click()
        await box.locator('button').first().click()
        await sheet(page).getByRole('option').first().click()
      },
    ]),
  ),
  tree: async (page, box) => {
    await box.locator('button').first().click()
    await sheet(page).locator('.name').first().click()
  },
  ...Object.fromEntries(
    ['project', 'company', 'user', 'contract', 'section', 'record'].map((kind) => [
      kind,
      async (page: Page, box: Locator, field: Field) => {
        const onScreen = 'screen' in field && field.screen
        await box.locator('button').first().click()
        const place = onScreen
          ? page.locator(`.screen[data-path$="/${field.screen}"]:visible`)
          : popupWith(page, '.choice')
        await place.getByRole('button', { name: '选择', exact: true }).first().click()
        await place.waitFor({ state: 'hidden' })
        // A picker screen has given its place to a new copy of the form.
        await front(page).locator('[data-field]').first().waitFor()
      },
    ]),
  ),
  files: async (page, box) => {
    await box.getByRole('button').first().click()
    const upload = page.locator('.screen[data-path="pageJ/Upload/index"]:visible')
    await upload
      .locator('input[type=file]')
      .first()
      .setInputFiles({ name: '照片.png', mimeType: 'image/png', buffer: Buffer.from('png') })
    await upload.getByRole('button', { name: /完成/ }).click()
    await upload.waitFor({ state: 'hidden' })
  },
  rows: async (page, box, field) => {
    if (field.kind !== 'rows') return
    await box.getByRole('button').first().click()
    const dialog = popupWith(page, '[data-field]')
    await fill(page, field.fields, dialog)
    await dialog.getByRole('button', { name: '确定' }).click()
    await dialog.waitFor({ state: 'hidden' })
  },
}

/** Fills what a person could fill; a field that its condition hides stays out. */
async function fill(page: Page, fields: Field[], place?: Locator) {
  for (const field of fields) {
    if (field.kind === 'tabs')
      for (const tab of field.tabs) {
        await front(page).getByRole('tab', { name: tab.title, exact: true }).click()
        await fill(page, tab.fields)
      }
    else {
      const box = (place ?? front(page)).locator(`[data-field="${keyOf(field)}"][data-kind="${field.kind}"]`).first()
      const needed = field.kind !== 'files' || ('required' in field && field.required)
      if (needed && (await box.isVisible())) await fillings[field.kind]?.(page, box, field)
    }
  }
}

const answerOf = (page: Page, path: string) => page.waitForResponse((response) => response.url().includes(path))

/** Some screens have no control on this account's way; the client's own navigation, which its entry shares with the areas, opens them. */
const openScreen = (page: Page, path: string) =>
  page.evaluate(`import(document.querySelector('script[src]').src)
    .then((entry) => Object.values(entry).find((shared) => shared?.relaunch).open('${path}'))`)

const menus = [flatTable, ...groupedTable, ...systemTable].flatMap((menu) => Object.values(menu).flat())

/** By its function on the home screen, or as another account's menu does it. */
async function openList(page: Page, path: string) {
  const routers = Object.values(flatTable).filter(({ url }) => url === path)
  for (const { router } of routers) {
    const control = page.locator(`[data-router="${router}"]`).first()
    if (await control.count()) return control.click()
  }
  return openScreen(page, path)
}

async function useList(page: Page, family: Family) {
  const list = family.list!
  const firstPage = answerOf(page, list.load.path)
  await openList(page, `${family.directory}/index`)
  const screen = await settled(page, family.directory, 'index')
  const { data: rows } = await (await firstPage).json()
  await screen.locator('article').first().waitFor()
  expect(await screen.textContent()).not.toMatch(slips)

  if (list.search) {
    const keyword = String(rows[0][list.search] ?? '工程')
    const found = page.waitForRequest(
      (request) => request.url().includes(list.load.path) && request.postDataJSON()?.[list.search!] === keyword,
    )
    await screen.getByRole('searchbox').fill(keyword)
    await screen.getByRole('button', { name: '搜索' }).click()
    await found
  }
  return screen
}

async function readRecord(page: Page, family: Family, screen: Locator) {
  const card = screen.locator('article').first()
  await card.waitFor()
  if ((family.list!.opens ?? 'card') === 'card') await card.click()
  else await card.getByRole('button', { name: '详情' }).click()
  const details = page.locator(`.screen:visible:not([data-path="${family.directory}/index"])`)
  await details.locator('dl').first().waitFor()
  expect(await details.textContent()).not.toMatch(slips)
  await front(page).locator('.van-nav-bar__left').click()
  await screen.waitFor()
}

async function fileRecord(page: Page, family: Family, screen: Locator) {
  if (family.list!.canCreate) await screen.getByRole('button', { name: '新建' }).click()
  else await openScreen(page, `${family.directory}/update`)
  const form = await settled(page, family.directory, 'update')
  await form.locator('[data-field]').first().waitFor()
  await fill(page, family.form!.fields)
  await press(page, '提交')
  await form.waitFor({ state: 'hidden' })
  // A kind that needs no flow is approved at once, and the list is back.
  if (await screen.isVisible()) return

  const submission = await settled(page, family.directory, 'submit')
  await submission.getByRole('button', { name: /选择人员/ }).click()
  await sheet(page).locator('.name, .choice button').first().click()
  await submission.getByPlaceholder('请输入办理意见').fill('请审核')
  const submitted = answerOf(page, '/flow/submitFlow')
  await submission.getByRole('button', { name: '确认' }).click()
  expect((await (await submitted).json()).success).toBe(true)
  await settled(page, family.directory, 'index')
}

const listed = families.filter((family) => family.list).map((family) => [family.directory, family] as const)

test.concurrent.for(listed)('%s', async ([, family], { onTestFailed }) => {
  expect(
    menus.some(({ url }) => url === `${family.directory}/index`),
    'a function of the menu opens the list',
  ).toBe(true)
  const page = await signIn('demo')
  onTestFailed(
    async () => void (await page.screenshot({ path: `build/failed/${family.directory.replaceAll('/', '.')}.png` })),
  )
  const screen = await useList(page, family)
  if (family.list!.opens !== 'nothing') await readRecord(page, family, screen)
  if (family.form) await fileRecord(page, family, screen)
  await page.context().close()
})
