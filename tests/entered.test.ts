import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { Row } from '@/records'
import { EnterApply } from '@/areas/materials/EnterApply'
import { ViolationPunishment } from '@/areas/quality/ViolationPunishment'
import { BuildQualitySafetyLog } from '@/areas/site/BuildQualitySafetyLog'
import {
  actAs,
  amend,
  approve,
  ask,
  at,
  callTo,
  during,
  enter,
  fill,
  front,
  loseAnswer,
  loseRequest,
  openScreen,
  popup,
  press,
  quiet,
  refuse,
  said,
  sampleOf,
  storedRecord,
} from './drive'

const once = { times: 1 }

/** Presses "保存" while the network fails. The form stays. */
async function saveInVain(page: Page) {
  await press(page, '保存')
  await said(page, '无法连接服务器')
  await quiet(page)
}

test('a text that was cleared is gone, though its first save was lost', async () => {
  const { directory, form } = BuildQualitySafetyLog
  const { wrId } = await sampleOf(BuildQualitySafetyLog, { wrState: 0, wrContent: '正常' })
  const page = await enter()
  await openScreen(page, `${directory}/index`)
  await openScreen(page, `${directory}/edit`, { entityID: wrId })
  await front(page).locator('[data-field="wrContent"] textarea').fill('')
  await loseRequest(page, `**${form!.save.path}`, once)
  await saveInVain(page)
  await press(page, '保存')
  await at(page, `${directory}/index`)
  expect(await storedRecord(BuildQualitySafetyLog, wrId)).toMatchObject({ wrContent: null })
})

test('the contract goes with its project, though both have been saved before', async () => {
  const { directory, form, list } = ViolationPunishment
  const page = await enter()
  await openScreen(page, `${directory}/update`)
  await fill(page, form!.fields)
  await loseAnswer(page, `**${form!.save.path}`, once)
  await saveInVain(page)
  const [{ vpId, pId }] = await ask(list!.load, { page: 1, size: 1 })
  await press(page, /选择项目/)
  const projects = await at(page, `${directory}/xiangmu`)
  await press(projects.locator('article', { hasText: /JC-\d{4}-\d{3}/ }).nth(3), '选择')
  await at(page, `${directory}/update`)
  await press(page, '保存')
  await at(page, `${directory}/index`)
  const stored = await storedRecord(ViolationPunishment, vpId)
  expect(stored).toMatchObject({ conId: null, conName: null })
  expect(stored.pId).not.toBe(pId)
})

test('a new record is filed once where the server names neither its id nor its time, and its list shows one that may be it', async () => {
  const { directory, form, list, details, key } = ViolationPunishment
  const page = await enter()
  const ids = async () => (await ask(list!.load, { page: 1, size: 1000 })).map((row: Row) => row[key])
  const before = await ids()
  const untold = (row: Row) => ({ ...row, vpCreateTime: null })
  await amend(page, `**${form!.save.path}`, () => true)
  await amend(page, `**${details!.load!.path}*`, untold)
  await amend(page, `**${list!.load.path}`, (rows) => rows.map(untold))

  async function begin() {
    await openScreen(page, `${directory}/index`)
    await press(page, '新建')
    await at(page, `${directory}/update`)
    await fill(
      page,
      form!.fields.filter(({ kind }) => kind !== 'files'),
    )
  }
  await begin()
  await press(page, '提交')
  await at(page, `${directory}/submit`)
  await press(page, '确认')
  await at(page, `${directory}/index`)
  expect(await ids()).toHaveLength(before.length + 1)

  // In the order of another time it stands on a later page.
  await begin()
  const [first] = await ids()
  await amend(page, `**${list!.load.path}`, (rows, { pName }) =>
    rows.map(untold).filter((row: Row) => pName || row[key] === first),
  )
  await loseAnswer(page, `**${form!.save.path}`, once)
  await saveInVain(page)
  await press(page, '保存')
  await press(popup(page), '查看列表')
  const [last] = await ids()
  await at(page, `${directory}/index`)
  await front(page).locator(`article[data-id="${last}"]`).waitFor()
})

test('after a refused submission a line is deleted without a question, and the others are inspected', async () => {
  const { directory, form } = EnterApply
  const eaCode = `JCBS-${Date.now()}`
  const page = await enter('liangchao')
  await openScreen(page, `${directory}/update`)
  await fill(page, form!.fields, { eaCode, eaWitness: '是', metId: '钢材' })
  const materials = form!.fields.filter((field) => field.kind === 'rows')
  await fill(page, materials, { metId: '水泥' })

  await press(page, '提交')
  await at(page, `${directory}/submit`)
  await refuse(page, '**/submitFlow', '流程引擎忙', once)
  const saved = await during(page.waitForResponse(callTo(form!.save.path)), () => press(page, '确认'))
  const { data: eaId } = await saved.json()
  await said(page, '流程引擎忙')
  await page.goBack()
  await at(page, `${directory}/update`)
  await press(front(page).locator('article', { hasText: '水泥' }), '删除')
  await press(page, '提交')
  await at(page, `${directory}/submit`)
  await press(page, '确认')
  await at(page, `${directory}/index`)
  expect(await storedRecord(EnterApply, eaId)).toMatchObject({ applyDtls: [{ eadStandardType: expect.any(String) }] })

  await approve(page, eaId)
  await actAs(page, 'liangchao')
  await openScreen(page, 'pageG/MaterialEquipment/EnterInspection/index')
  await front(page).locator('article', { hasText: eaCode }).filter({ hasText: '钢材' }).waitFor()
})
