import dayjs from 'dayjs'
import type { Locator, Page } from 'playwright-core'
import { expect } from 'vitest'
import { momentOn, type Field, type Row } from '@/records'
import type { ChosenField } from '@/records/form/field'
import { keyOf } from '@/records/form/rules'
import { ask } from './platform'
import { front, press } from './press'
import { at, popupWith, quiet, upload } from './screens'

/** What the saved record must hold after the form was filled: for each field a value or a matcher of `expect`. */
export type Entered = Row

/**
 * What to enter in each field: a text, a day of this month, or the title of an option or row. Null leaves the field
 * alone.
 */
export type Typed = Record<string, string | null>

interface Hand<Given> {
  page: Page
  box: Locator
  field: Given
  /** What the test asked to enter in this field, if anything. */
  wish?: string
  typed: Typed
  /**
   * The field's position in the form. It makes each default text different, and each default day later than the last.
   */
  index: number
}

type Of<Kind> = Extract<Field, { kind: Kind }>

const containing = (text: string) => expect.stringContaining(text)
const oneOf = (values: unknown[]) =>
  expect.toSatisfy((held: unknown) => values.map(String).includes(String(held)), `one of ${values}`)
const given = () => expect.toSatisfy((held: unknown) => (held ?? '') !== '', 'a value')

const open = (box: Locator) => box.locator('button').first().click()

async function type(box: Locator, text: string) {
  await box.locator('input, textarea, [contenteditable]').first().fill(text)
  return text
}

/** Presses an option, and gives its title. */
async function option({ page, box, wish }: Hand<any>) {
  const few = await box.getByRole('radio').count()
  if (!few) await open(box)
  const options = few ? box.getByRole('radio') : popupWith(page, '[role=option]').getByRole('option')
  const chosen = options.filter({ hasText: wish }).first()
  const title = (await chosen.textContent())!.trim()
  await chosen.click()
  if (!few) await popupWith(page, '[role=option]').waitFor({ state: 'hidden' })
  return title
}

async function valuesTitled(code: string, title: string) {
  const all = (nodes: Row[]): Row[] => nodes.flatMap((node) => [node, ...all(node.children)])
  const tree = (await ask('/api/v1/SystemManage/getDictionaryTreeByCodes', { codes: [code] }))[code]
  return all(tree).flatMap((node) => (node.title === title ? node.value : []))
}

/** Chooses a row on a picker's screen or in its popup. */
async function pick(place: Locator, wish?: string | RegExp) {
  await press(place.locator('article', { hasText: wish }), '选择')
  await place.waitFor({ state: 'hidden' })
}

/** The code of a sample project. Unlike projects that tests add, these have contracts, sections and earlier records. */
const sampleProject = /JC-\d{4}-\d{3}/

async function chosen({ page, box, field, wish }: Hand<ChosenField>) {
  await open(box)
  const screen = page.locator(`.screen[data-path$="/${field.screen}"]:visible`)
  await pick(
    field.screen ? screen : popupWith(page, '.choice'),
    wish ?? (field.kind === 'project' ? sampleProject : undefined),
  )
  // After a picker screen the form is drawn anew and shows its first tab, so this field may be out of sight.
  await front(page).locator('[data-field]').first().waitFor()
  await quiet(page)
  if (!(await box.isVisible())) return { [field.caption]: given() }
  if (field.typable) return { [field.caption]: await box.locator('input').inputValue() }
  return { [field.caption]: oneOf([await box.locator('button span').first().textContent()]) }
}

async function day({ page, box, field, wish, index }: Hand<Of<'day'>>) {
  const chosen = dayjs().date(Number(wish ?? Math.min(2 + index, 26)))
  await open(box)
  const calendar = popupWith(page, '.van-calendar')

  await calendar
    .locator('.van-calendar__day', { hasText: new RegExp(`^${chosen.date()}(\\D|$)`) })
    .first()
    .click()
  await calendar.waitFor({ state: 'hidden' })
  const text = chosen.format('YYYY-MM-DD')
  // The server holds each day with a time. Some fields send that of the press, the others none, which is midnight.
  const time = field.stored === momentOn ? '(?!00:00:00)' : '00:00:00'
  return { [field.field]: expect.stringMatching(`^${text} ${time}`) }
}

async function files({ page, box, field }: Hand<Of<'files'>>) {
  await open(box)
  const { relationid } = await upload(await at(page, 'pageJ/Upload/index'), '照片.png')
  return { [field.relation]: relationid }
}

async function rows({ page, box, field, wish, typed }: Hand<Of<'rows'>>) {
  await open(box)
  if (field.choice) {
    await pick(popupWith(page, '.choice'), wish)
    return { [field.field]: expect.arrayContaining([expect.anything()]) }
  }
  const dialog = popupWith(page, '[data-field]')
  const line = await fill(page, field.fields, typed, dialog)
  await press(dialog, '确定')
  await dialog.waitFor({ state: 'hidden' })
  return { [field.field]: expect.arrayContaining([expect.objectContaining(line)]) }
}

const hands: { [Kind in Field['kind']]?: (hand: Hand<Of<Kind>>) => Promise<Entered> } = {
  text: async ({ box, field, wish, index }) => ({
    [field.field]: oneOf([await type(box, wish ?? (field.inputmode ? '13812345678' : `现场记录${index}`))]),
  }),
  area: async ({ box, field, wish, index }) => ({
    [field.field]: await type(box, wish ?? `按图施工，已自检${index}`),
  }),
  html: async ({ box, field, wish }) => ({ [field.field]: containing(await type(box, wish ?? '本周完成基础浇筑')) }),
  async number({ box, field, wish }) {
    const typed = Number(await type(box, wish ?? '12'))
    const stored = field.wan ? Math.round(typed * 1_000_000) / 100 : typed
    return { [field.field]: expect.toSatisfy((held: unknown) => Number(held) === stored, String(stored)) }
  },
  async switch({ box, field }) {
    const was = await box.getByRole('switch').isChecked()
    await box.getByRole('switch').click()
    return { [field.field]: !was }
  },
  async month({ page, box, field }) {
    await open(box)
    await popupWith(page, '.van-picker').locator('.van-picker__confirm').click()
    await popupWith(page, '.van-picker').waitFor({ state: 'hidden' })
    const month = dayjs().format('YYYY-MM')
    return { [field.field]: containing(month) }
  },
  year: async (hand) => ({ [hand.field.field]: oneOf([await option(hand)]) }),
  async choice(hand) {
    const title = await option(hand)
    return { [hand.field.field]: oneOf([hand.field.options.find((one) => one.title === title)!.value]) }
  },
  dictionary: async (hand) => ({
    [hand.field.field]: oneOf(await valuesTitled(hand.field.dictionary, await option(hand))),
  }),
  async ticks({ box, field, wish }) {
    await box.getByRole('checkbox', { checked: false }).filter({ hasText: wish }).first().click()
    return { [field.field]: given() }
  },
  async tree({ page, box, field, wish }) {
    await open(box)
    await popupWith(page, '.name').locator('.name', { hasText: wish }).first().click()
    await popupWith(page, '.name').waitFor({ state: 'hidden' })
    return { [field.field]: given() }
  },
  project: chosen,
  company: chosen,
  user: chosen,
  contract: chosen,
  section: chosen,
  record: chosen,
  day,
  files,
  rows,
}

/** The fields in their order, each with the tabs that it stands on. */
const onTabs = (fields: Field[], tabs: string[] = []): [Field, string[]][] =>
  fields.flatMap((field) =>
    field.kind === 'tabs' ? field.tabs.flatMap((tab) => onTabs(tab.fields, [...tabs, tab.title])) : [[field, tabs]],
  )

/**
 * Fills these fields on the form in front, or `within` a dialog. Fields that are hidden by their condition are skipped.
 */
export async function fill(page: Page, fields: Field[], typed: Typed = {}, within = front(page)): Promise<Entered> {
  const entered: Entered = {}
  let shownTabs = ''
  let uploaded = false
  for (const [index, [field, tabs]] of onTabs(fields).entries()) {
    const hand = hands[field.kind] as ((hand: Hand<any>) => Promise<Entered>) | undefined
    if (!hand || field.kind === 'tabs' || typed[keyOf(field)] === null) continue
    const wish = typed[keyOf(field)] ?? undefined
    if (field.kind === 'files' && uploaded && !field.required && wish === undefined) continue

    if (String(tabs) !== shownTabs)
      for (const name of tabs) await within.getByRole('tab', { name, exact: true }).click()
    shownTabs = 'screen' in field && field.screen ? '' : String(tabs)

    const box = within.locator(`[data-field="${keyOf(field)}"][data-kind="${field.kind}"]:visible`).first()
    if (field.show) await quiet(page)
    if (field.show && !(await box.count())) continue
    Object.assign(entered, await hand({ page, box, field, wish, typed, index }))
    uploaded ||= field.kind === 'files'
  }
  // A field whose name begins with "_" is only shown and never saved.
  return Object.fromEntries(Object.entries(entered).filter(([name]) => !name.startsWith('_')))
}
