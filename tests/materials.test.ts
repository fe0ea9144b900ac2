/*
 * Plays the materials process through the browser: applying for a delivery, approving it, then
 * inspecting it and sending it for testing, each step found in the queue of the one before.
 * Further tests cover the deletion of inspection lines, the loading of long line lists page by
 * page, and the requests that the list filters send. Some answers are replaced through page.route,
 * where a refusal or a fixed number of rows is needed; the rest is checked against stored records.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { EnterApply } from '@/areas/materials/EnterApply'
import { EnterInspection } from '@/areas/materials/EnterInspection'
import { UseApply } from '@/areas/materials/UseApply'
import { WitnessInspection } from '@/areas/materials/WitnessInspection'
import { flat, type Family } from '@/records'
import { keyOf } from '@/records/form/rules'
import { getContractByConId } from '@/server/api/contracts'
import {
  actAs,
  approve,
  ask,
  at,
  button,
  callTo,
  during,
  enter,
  expectSound,
  fileRecord,
  fill,
  front,
  goBack,
  openScreen,
  popup,
  popupWith,
  press,
  quiet,
  refuse,
  said,
  sampleOf,
  search,
  storedRecord,
  submitForm,
} from './drive'

/** A contractor's queues show only his own company's applications, and no other test uses this account. */
const contractor = 'liangchao'

/**
 * Exact names matter, because Playwright otherwise accepts a part of a name. The wait lets the
 * list settle before the caller looks at it.
 */
async function choose(page: Page, role: 'radio' | 'tab', name: string) {
  await front(page).getByRole(role, { name, exact: true }).click()
  await quiet(page)
}

/**
 * Files the family's record from a line of the queue, and checks that the line then stands among those that are done.
 */
async function work(page: Page, family: Family, line: Locator, done: string) {
  const list = `${family.directory}/index`
  await actAs(page, contractor)
  await openScreen(page, list)
  await press(line, family.name)
  await at(page, `${family.directory}/update`)
  await fill(page, family.form!.fields)
  const id = await submitForm(page, family)

  await at(page, list)
  await expectSound(page)
  // Polled, since the line leaves the open ones only when the list has been loaded again. Choosing
  // the other radio button must then bring it back.
  await expect.poll(() => line.count(), { message: 'the line among the open ones' }).toBe(0)
  await choose(page, 'radio', done)
  await button(line, '进场报审详情').waitFor()

  // Each tab keeps its filter while another tab is shown.
  await choose(page, 'tab', family.name)
  await choose(page, 'tab', '进场报审')
  await button(line, '进场报审详情').waitFor()

  // Returns to the first tab without choosing the radio button again: the click on the line
  // succeeds only if the filter for the done ones is still set.
  await choose(page, 'tab', family.name)
  await line.click()
  await at(page, `${family.directory}/${family.details!.file}`)
  await front(page).locator('article', { hasText: '钢材' }).waitFor()
  return storedRecord(family, id)
}

test('a delivery is applied for, approved, inspected and tested', async () => {
  // The time makes the code unique, so lines from earlier runs can't match the locator below.
  const eaCode = `JCBS-${Date.now()}`
  const page = await enter(contractor)
  // A Playwright locator is looked up anew at each use, so this one finds the delivery in both
  // queues that work goes through.
  const line = front(page).locator('article', { hasText: eaCode })
  const slots = flat(EnterApply.form!.fields)
    .filter(({ kind }) => kind === 'files')
    .map(keyOf)
  const typed = { eaCode, eaWitness: '是', metId: '钢材', ...Object.fromEntries(slots.map((slot) => [slot, ''])) }
  const { id: eaId } = await fileRecord(page, EnterApply, { typed })
  const application = await storedRecord(EnterApply, eaId)
  // Empty slots are dropped and equal values collapse in the Set, so 6 stands for six different
  // values. Two slots that shared one upload would give 5.
  expect(new Set(slots.map((slot) => application[slot]).filter(Boolean)).size).toBe(6)

  await openScreen(page, `${EnterInspection.directory}/index`)
  // The code is unique, so a count of 0 here means that an application without approval isn't
  // offered for inspection.
  expect(await line.count(), 'the line before its approval').toBe(0)
  await approve(page, eaId)

  const { conPartyBName } = await ask(getContractByConId, { conId: application.conId })
  const { eadId, eadSupplierName } = application.applyDtls[0]
  expect(await work(page, EnterInspection, line, '已验货')).toMatchObject({
    eaId,
    eiSupplierName: eadSupplierName,
    eiContractorName: conPartyBName,
    fileCode: 'EnterInspection',
    applyDtls: [{ eadId, eadAcceptCount: 12, eadStandardTypeOk: '0' }],
  })
  // The same line now has to stand in the queue for testing. The result refers to the application
  // by eaId and to its first line by eadId, and the tested item must not be blank.
  expect(await work(page, WitnessInspection, line, '已见证送检')).toMatchObject({
    eaId,
    eadId,
    wiFrequency: 1,
    witnessDtls: [{ eadId, wdItem: expect.stringMatching(/\S/) }],
  })
})

test('a line of an inspection can be deleted until it is sent, and the photos stay', async () => {
  const { directory, form } = EnterInspection
  const page = await enter()
  await openScreen(page, `${directory}/update`, { list: await sampleOf(EnterInspection) })
  await fill(page, form!.fields)
  const deletions = button(page, '删除')
  // Confirms the popup without choosing anything in it, then waits until it is hidden so that the
  // next click doesn't land on it.
  const addAgain = async () => {
    await front(page).getByText('添加验货清单').click()
    await press(popup(page), '确定')
    await popup(page).waitFor({ state: 'hidden' })
  }
  await addAgain()
  expect(await deletions.count()).toBe(2)
  await deletions.first().click()

  await press(page, '提交')
  await at(page, `${directory}/submit`)
  // Refuses the flow but not the save before it, which leaves a record that is stored but not yet
  // under way. That is the state in which the saved line must have lost its delete button.
  await refuse(page, '**/submitFlow', '流程引擎忙', { times: 1 })
  // The response is awaited from before the click, so a quick answer can't be missed. Its data is
  // the id under which the record is read back below.
  const saved = await during(page.waitForResponse(callTo(form!.save.path)), () => press(page, '确认'))
  const { data: eiId } = await saved.json()
  await said(page, '流程引擎忙')
  await goBack(page)
  await at(page, `${directory}/update`)
  expect(await deletions.count()).toBe(0)
  await addAgain()
  // Works without first(), since only the line just added has a delete button; a second match
  // would make Playwright's click fail.
  await deletions.click()
  expect(await front(page).locator('article.entry').count()).toBe(1)
  const { applyDtls, eiAcceptPic } = await storedRecord(EnterInspection, eiId)
  expect(applyDtls).toHaveLength(1)
  expect(eiAcceptPic).toBeTruthy()
})

test('whoever approves materials sees all lines, also after a page of them was refused', async () => {
  const lines = Array.from({ length: 23 }, (_, index) => ({ eadId: index, metName: `材料${index}` }))
  const page = await enter()
  const { eaId } = await sampleOf(EnterApply)
  const pages: number[] = []
  await page.route(/getMeEnterApplyDtlList/, (route) => {
    const { page: number, size } = route.request().postDataJSON()
    // push returns the new length, so the second request is refused whichever page it asks for.
    // With 23 lines and a size of 10, the pages hold 10, 10 and 3 lines.
    const refused = pages.push(number) === 2
    const data = lines.slice((number - 1) * size, number * size)
    return route.fulfill({ json: refused ? { success: false, message: '服务繁忙' } : { success: true, data } })
  })

  const details = await openScreen(page, `${EnterApply.directory}/EnterApplyDetail`, { entityID: eaId })
  expect(await details.locator('article').count()).toBe(10)
  await details.getByText('其余内容加载失败：服务繁忙').waitFor()
  await press(details, '重试')
  await expectSound(page)
  expect(await details.locator('article h3').allInnerTexts()).toEqual(lines.map(({ metName }) => metName))
  // The retry asks for page 2 again and goes on from there; it neither starts over at page 1 nor
  // skips the refused lines.
  expect(pages).toEqual([1, 2, 2, 3])
})

test('a filter of the applications takes the place of the one before, and a contract goes with its project', async () => {
  const page = await enter()
  const screen = await openScreen(page, `${EnterApply.directory}/index`)
  // Gives the body of the list request that a deed sets off. The waiting starts before the deed,
  // so the request can't slip by.
  const asked = async (deed: () => Promise<unknown>) =>
    (await during(page.waitForRequest(callTo('/getMeEnterApplyList')), deed)).postDataJSON()
  const filter = (shown: string, row: string) =>
    asked(async () => {
      await screen.getByRole('button', { name: shown }).first().click()
      await popupWith(page, '.choice').locator('article', { hasText: row }).first().click()
      await popupWith(page, '.choice').waitFor({ state: 'hidden' })
    })
  const search = (keyword: string) =>
    asked(async () => {
      await screen.getByPlaceholder('搜索申请编号').fill(keyword)
      await page.keyboard.press('Enter')
    })
  const first = { page: 1, size: 10 }
  // What a filter sends when nothing is chosen: the keys are there but empty. A search by code, in
  // contrast, sends its code without the other keys.
  const none = { ...first, pId: '', conId: '', eaPurchaseContract: '', eaCode: '', eaDate: '' }
  const id = expect.stringMatching(/\d/)

  const { pId } = await filter('项目名称', '滨江新城')
  expect(await search('JCBS')).toEqual({ ...first, eaCode: 'JCBS' })
  expect(await screen.locator('.applied').count(), 'filters that are marked').toBe(0)
  // The code searched before is gone, while the contract is sent together with the pId of its
  // project. The purchase contract next replaces conId but keeps that project.
  expect(await filter('合同名称', '滨江新城')).toEqual({ ...none, pId, conId: id })
  expect(await filter('采购合同', '滨江新城')).toEqual({ ...none, pId, eaPurchaseContract: id })
  // The button now bears the name of the chosen project, so it is found by that. Another project
  // must drop the purchase contract, which belonged to the former one.
  const other = await filter('滨江新城', '市民文化中心')
  expect(other).toEqual({ ...none, pId: id })
  expect(other.pId).not.toBe(pId)
  expect(await asked(() => press(screen, '清除项目名称'))).toEqual(none)
})

test('the applications for use are found by their project, which may be a sub-project', async () => {
  const page = await enter()
  const screen = await openScreen(page, `${UseApply.directory}/index`)
  // Takes a name from the list itself, so at least one application is known to match it.
  const project = (await screen.locator('article h3').last().innerText()).trim()
  await press(screen, /项目名称/)
  const offered = popupWith(page, '.choice')
  await search(offered, project)
  await offered.locator('article', { hasText: project }).click()
  // Polled until the filtered list has arrived; the Set reduces repeated headings to one, so the
  // number of matches doesn't matter.
  await expect.poll(async () => new Set(await screen.locator('article h3').allInnerTexts())).toEqual(new Set([project]))
})
