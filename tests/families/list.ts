import type { Locator, Page, Response } from 'playwright-core'
import { expect } from 'vitest'
import type { Trial } from '@/areas/trials'
import { resolvePath } from '@/navigation/address'
import { routes } from '@/navigation/route-table'
import type { Family, ListDefinition, Place, Row } from '@/records'
import { cardOf, listFile, listsOf } from '@/records/family'
import { at, callTo, during, expectSound, goBack, openScreen, press, sampleOf } from '../drive'

interface Shown {
  page: Page
  screen: Locator
  family: Family
  list: ListDefinition
  rows: Row[]
}

async function rowsIn(answer: Response, { dialect }: ListDefinition): Promise<Row[]> {
  const { data } = await answer.json()
  return (dialect?.rows ? data?.[dialect.rows] : data) ?? []
}

/** Opens the first row that leads to a screen. A screen of another directory is checked by its own family's test. */
async function openRow({ page, screen, family, list, rows }: Shown, query: Row) {
  const card = cardOf(family, list)
  const opens = card.opens ?? (card.below ? 'nothing' : 'card')
  if (opens === 'nothing') return
  const chosen = list.radio ? { [list.radio.field]: list.radio.initial ?? list.radio.options[0]![1] } : {}
  const ways = rows.map((row) => card.target!(row, { title: family.name, query, chosen } as Place))
  const index = ways.findIndex((way) => typeof way === 'object')
  const way = ways[index]
  if (typeof way !== 'object' || way.replace) return

  const path = resolvePath(way.path, `${family.directory}/`)
  expect(routes.has(path), `a row leads to ${path}, a screen of the route table`).toBe(true)
  const article = screen.locator('article').nth(index)
  if (opens === 'button') await press(article, card.button ?? '详情')
  else await article.dispatchEvent('click')
  await at(page, path)
  if (path.startsWith(`${family.directory}/`)) await expectSound(page)
  await goBack(page)
  await screen.waitFor()
}

async function descend({ page, screen, family, list: { below }, rows }: Shown) {
  const leadsOn = below?.leadsOn ?? ((row: Row) => !below?.children || row[below.children]?.length)
  const index = rows.findIndex(leadsOn)
  if (!below || index < 0) return
  const article = screen.locator('article').nth(index)
  const link = article.locator('h3 button')
  await ((await link.count()) ? link : article).dispatchEvent('click')
  const level = await at(page, `${family.directory}/${below.screen}`)
  await level.locator('article').first().waitFor()
  await expectSound(page)
  await goBack(page)
  await screen.waitFor()
}

async function search({ page, screen, list, rows }: Shown) {
  if (!list.search) return
  const keyword = String(rows.findLast((row) => row[list.search!])?.[list.search] ?? '工程')
  await screen.getByRole('searchbox').fill(keyword)
  const asked = page.waitForResponse((answer) => {
    const sent = decodeURIComponent(answer.url()) + answer.request().postData()
    return callTo(list.load.path)(answer) && (!!list.sifted || sent.includes(keyword.split(/[\s"]/)[0]!))
  })
  const found = await during(asked, () => screen.getByRole('searchbox').press('Enter'))
  expect(await rowsIn(found, list), `the rows that "${keyword}" finds`).not.toEqual([])
}

async function chooseEach({ page, screen, list: { radio } }: Shown) {
  for (const [title] of radio?.options ?? []) {
    await screen.getByRole('radio', { name: title, exact: true }).click()
    await expectSound(page)
  }
}

/** Every tab shows rows, opens one, goes down its tree, searches and takes its filters. */
export async function tryList(page: Page, family: Family, trial: Trial) {
  const path = `${family.directory}/${listFile(family)}`
  const query = trial.query?.list?.(await sampleOf(family)) ?? { name: family.name }
  const screen = page.locator(`.screen[data-path="${path}"]:visible`)
  for (const [index, list] of listsOf(family).entries()) {
    const open = () => (index ? screen.getByRole('tab').nth(index).click() : openScreen(page, path, query))
    const rows = await rowsIn(await during(page.waitForResponse(callTo(list.load.path)), open), list)
    await expectSound(page)
    expect(rows, 'the rows of the first page').not.toEqual([])
    await screen.locator('article').first().waitFor()

    const shown = { page, screen, family, list, rows }
    await openRow(shown, query)
    await descend(shown)
    await search(shown)
    await chooseEach(shown)
  }
}
