/*
 * Plays out edits that collide on one record. The browser page is one person, and a direct `ask`
 * call to a save function is the other. `sampleOf` supplies a record, `change` opens its form,
 * `ask` then stores a different version, and the page saves on top of it. That order matters: if
 * `ask` ran before the form opened, the form would load the other person's values and nothing
 * would collide. Results are read back with `storedRecord`, not from the screen. The last test has
 * no second person and follows the way back out of a form.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createOrUpdateSecExpert, createOrUpdateSecSelectionRecord, getSecExpertList } from '@/areas/experts/api'
import { SecExpert01 } from '@/areas/experts/SecExpert01'
import { SecSelectionRecord } from '@/areas/experts/SecSelectionRecord'
import { BuildQualitySafetyLog } from '@/areas/site/BuildQualitySafetyLog'
import { createOrUpdateProjectPanoramaOverview } from '@/areas/site/api'
import { projectOverview } from '@/areas/site/media'
import type { Family, Row } from '@/records'
import { ask, at, enter, front, goBack, openScreen, popup, press, quiet, sampleOf, storedRecord } from './drive'

/**
 * Matches a one-line input as well as a textarea, and only on the front screen. A locator is
 * looked up anew at each use, so it may be built before the screen has settled.
 */
const field = (page: Page, name: string) => front(page).locator(`[data-field="${name}"] :is(input, textarea)`)

/**
 * Opens the list before the form, as the tests expect to end on that list after saving. The query
 * defaults to the record's own key; a form that needs something else gets it from the caller.
 */
async function change(page: Page, { directory, key }: Family, record: Row, query: Row = { entityID: record[key] }) {
  await openScreen(page, `${directory}/index`)
  await openScreen(page, `${directory}/edit`, query)
}

/**
 * Waiting for the list proves that the form closed after the press. Tests that expect a question
 * first press the button themselves.
 */
async function save(page: Page, { directory }: Family, button = '保存') {
  await press(page, button)
  await at(page, `${directory}/index`)
}

test('two people who change different fields of a record both find their changes in it', async () => {
  const page = await enter()
  const valid = { exName: '钱工', exCellphoneNumber1: '13800138000', exIdNumber: '11010519491231002X' }
  const expertRecord = await sampleOf(SecExpert01, valid)
  await change(page, SecExpert01, expertRecord)
  // The whole record is sent with one field replaced, while the open form still holds 13800138000.
  // Were the form to write back all that it loaded, the check below would find that old number.
  await ask(createOrUpdateSecExpert, { ...expertRecord, exCellphoneNumber1: '13900139000' })
  await field(page, 'exWorkAddress').fill('滨江路8号')
  await save(page, SecExpert01)
  expect(await storedRecord(SecExpert01, expertRecord.exId)).toMatchObject({
    exCellphoneNumber1: '13900139000',
    exWorkAddress: '滨江路8号',
  })

  const overview = await sampleOf(projectOverview, { ppoType: '01', ppoFileType: 'img' })
  await change(page, projectOverview, overview, { list: overview })
  // `1 - ppoState` turns 0 into 1 and 1 into 0, so the other person's value differs from the
  // loaded one whichever the sample has.
  await ask(createOrUpdateProjectPanoramaOverview, { ...overview, ppoState: 1 - overview.ppoState })
  await field(page, 'ppoRemarks').fill('航拍')
  await save(page, projectOverview, '确认')
  const kept = await storedRecord(projectOverview, overview.ppoId)
  expect(kept).toMatchObject({ ppoRemarks: '航拍', ppoState: 1 - overview.ppoState })
})

test('two people who each add an expert to a selection both find theirs in it', async () => {
  const page = await enter()
  const [one, other]: Row[] = (await ask(getSecExpertList, { page: 1, size: 20 })).slice(-2)
  const { srId } = await sampleOf(SecSelectionRecord, { srType: '线下', secSelectionRecordDtlModels: [one] })
  const selection = await storedRecord(SecSelectionRecord, srId)
  await change(page, SecSelectionRecord, selection)
  // Starting from one expert, this save makes it two. The form still knows of one and adds its own
  // pick, so a merged selection has three, and a plain overwrite would leave two.
  const secSelectionRecordDtlModels = [...selection.secSelectionRecordDtlModels, other]
  await ask(createOrUpdateSecSelectionRecord, { ...selection, secSelectionRecordDtlModels })
  await front(page).locator('[data-kind="rows"]').getByText('添加').click()
  await popup(page).locator('.choice').first().click()
  await save(page, SecSelectionRecord)
  const { secSelectionRecordDtlModels: all } = await storedRecord(SecSelectionRecord, srId)
  expect(all).toHaveLength(3)
  // Compares name and number only, as stored rows may carry further fields. The expert picked in
  // the popup is covered by the count alone.
  for (const { exName, exCellphoneNumber1 } of [one!, other!])
    expect(all).toContainEqual(expect.objectContaining({ exName, exCellphoneNumber1 }))
})

test('a record that is approved while its author changes it stays approved, and he is told', async () => {
  const page = await enter()
  const log = await sampleOf(BuildQualitySafetyLog, { wrState: 0 })
  await change(page, BuildQualitySafetyLog, log)
  await ask(BuildQualitySafetyLog.form!.save, { ...log, wrState: 7 })
  await field(page, 'wrContent').fill('基坑位移超限，已停工')
  await press(page, '保存')
  await popup(page).getByText('审批通过').waitFor()
  // Declining must store nothing and keep the typed text, which is why the next press on save can
  // ask again.
  await press(popup(page), '暂不保存')
  expect(await field(page, 'wrContent').inputValue()).toBe('基坑位移超限，已停工')
  await press(page, '保存')
  await press(popup(page), '仍要保存')
  await at(page, `${BuildQualitySafetyLog.directory}/index`)
  const stored = await storedRecord(BuildQualitySafetyLog, log.wrId)
  // The form was loaded with `wrState` 0, so 7 here shows that saving anyway writes the text
  // without undoing the approval.
  expect(stored).toMatchObject({ wrState: 7, wrContent: '基坑位移超限，已停工' })
})

test('only what both have changed is asked about, with both values', async () => {
  const page = await enter()
  const log = await sampleOf(BuildQualitySafetyLog, { wrState: 0, wrContent: '正常' })
  await change(page, BuildQualitySafetyLog, log)
  // Three values are now in play: 正常 as loaded, 有积水 as stored, and 已排水 as typed next. Both sides
  // moved away from the loaded value, so neither can be taken without asking.
  await ask(BuildQualitySafetyLog.form!.save, { ...log, wrContent: '有积水' })
  await field(page, 'wrContent').fill('已排水')
  await press(page, '保存')
  await popup(page).getByText('备注：您的是“已排水”，他人的是“有积水”').waitFor()
  // The browser's own back step must close only the question. The form has to survive it, since
  // save is pressed again right after.
  await page.goBack()
  await popup(page).waitFor({ state: 'hidden' })
  await press(page, '保存')
  await press(popup(page), '用他人的')
  await at(page, `${BuildQualitySafetyLog.directory}/index`)
  expect(await storedRecord(BuildQualitySafetyLog, log.wrId)).toMatchObject({ wrContent: '有积水' })
})

test('one "离开" leaves a form, however many choices were made on screens of their own', async () => {
  const page = await enter()
  const directory = 'pageF/Design/DesignConcept'
  await openScreen(page, `${directory}/index`)
  await press(page, '新建')
  // Two rounds are needed to show that visits to the choice screen don't pile up in the way back.
  // Each one waits for the form to return and settle before the next name is typed.
  for (const name of ['甲', '乙']) {
    await field(page, 'dcName').fill(name)
    await press(page, /选择项目/)
    await press(page, '选择')
    await at(page, `${directory}/update`)
    await quiet(page)
  }
  await field(page, 'dcName').fill('丙')
  await goBack(page)
  // Pressed once only: if an earlier round had left a form behind, the list would not be reached.
  await press(popup(page), '离开')
  await at(page, `${directory}/index`)
})
