/*
 * Tests the bidding area: its record forms, the lists, and the hub from which the steps of a
 * section's procedure are opened. Records are made through the forms or as samples, approved, and
 * then read back from the server, so the checks cover what was stored as well as what is shown.
 * Where a request itself matters, its body is compared. The tests run concurrently, so each one
 * opens a page of its own and none may rely on what another has done.
 */
import dayjs from 'dayjs'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getFlow, getSecBiddingPlanChangeList, updateSecDocumentById } from '@/areas/bidding/api'
import { BiddingPlan } from '@/areas/bidding/BiddingPlan'
import { beijingViews, stepViews } from '@/areas/bidding/hub/views'
import { SecProcurementFiling } from '@/areas/bidding/SecProcurementFiling'
import { SectionInfo, SectionInfo_Bj } from '@/areas/bidding/SectionInfo'
import { SectionDocument_VSMK } from '@/areas/bidding/steps/documents'
import { input, type Row } from '@/records'
import { getSecInfoById } from '@/server/api/bidding'
import {
  answerWith,
  approve,
  ask,
  at,
  button,
  callTo,
  decide,
  during,
  enter,
  expectSound,
  fileRecord,
  fill,
  front,
  goBack,
  openScreen,
  openTask,
  popup,
  popupWith,
  press,
  quiet,
  refuse,
  said,
  sampleOf,
  startFlow,
  storedRecord,
  submitForm,
  toApproval,
  holdBack,
} from './drive'

const folder = 'pageK/SectionManage'

/**
 * Returns the section as the server gives it, because callers need its fields for further requests
 * and for the texts they expect. The screen gets the same record as its parameter.
 */
async function openHub(page: Page, secId: string) {
  const pars: Row = await ask(getSecInfoById, { secId })
  await openScreen(page, `${folder}/BidHandle/BidHandleDetails`, { entityID: secId, pars, name: '招标办理' })
  return pars
}

async function openDrawer(page: Page) {
  await press(page, '招标流程')
  return popupWith(page, '.drawer')
}

/**
 * A button's name consists of the step and its state, as in “开标结果 未办理”, so a pattern can demand
 * both. The drawer has to be hidden before the step's screen is examined.
 */
async function openStep(page: Page, name: string | RegExp) {
  const drawer = await openDrawer(page)
  await drawer.getByRole('button', { name }).click()
  await drawer.waitFor({ state: 'hidden' })
  await expectSound(page)
}

// Each family keeps its state under a key of its own, and 7 is what it holds after the approval.
// `toMatchObject` compares only the parts listed here.
test.concurrent.each([
  ['section', SectionInfo, { secFlowState: 7, secProjects: [{ pName: expect.stringMatching(/\S/) }] }],
  ['bidding plan', BiddingPlan, { state: 7, pIds: [expect.any(String)], secInfos: [{ secProjects: [{}] }] }],
  ['procurement filing', SecProcurementFiling, { pfState: 7, secFundingSources: [{ sfsMoney: 12 }] }],
])('a %s is created, submitted and approved', async (_, family, stored) => {
  const page = await enter()
  const { id } = await fileRecord(page, family)
  await approve(page, id)
  expect(await storedRecord(family, id)).toMatchObject(stored)
})

test.concurrent('the sections of a plan belong to its project, also if that is chosen after them', async () => {
  const page = await enter()
  await openScreen(page, `${BiddingPlan.directory}/update`)
  await fill(page, BiddingPlan.form!.fields)
  await press(page, /选择项目/)
  // The sections are already filled in when the last project on offer is chosen, so they have to
  // follow this choice.
  await button(await at(page, `${BiddingPlan.directory}/xiangmu`), '选择')
    .last()
    .click()
  await at(page, `${BiddingPlan.directory}/update`)
  const { secProjects, secInfos } = await storedRecord(BiddingPlan, await submitForm(page, BiddingPlan, '保存'))
  const [{ pId, pName }] = secProjects
  expect(secInfos).toMatchObject([{ secProjects: [{ pId, pName }] }])
  // The comparison above would also hold if both ids were empty.
  expect(pId).toBeTruthy()
})

test.concurrent('a procurement project names each of its projects on a line of its own', async () => {
  const page = await enter()
  await answerWith(page, /getSecInfoList/, [
    { secId: '1', secProjects: [{ pName: '滨江新城' }, { pName: '北城中学' }] },
  ])
  const list = await openScreen(page, `${SectionInfo_Bj.directory}/index`)
  // `innerText` keeps the line breaks as they are rendered, which `textContent` would not.
  expect(await list.locator('article h3').innerText()).toBe('滨江新城\n北城中学')
})

test.concurrent('a changed line of a plan marks what was changed and tells the former value', async () => {
  const page = await enter()
  const changes: Row[] = await ask(getSecBiddingPlanChangeList, { page: 1, size: 10 })
  const { bpcId, secInfos } = changes.at(-1)!
  const plan = await openScreen(page, `${folder}/BiddingPlanChange/BiddingPlanChangeDetails`, { entityID: bpcId })
  await press(plan, secInfos[0].secName)
  const line = await at(page, `${folder}/BiddingPlanChange/details`)
  await line.locator('.line', { hasText: '招标估算价(万元)' }).getByRole('button').click()
  await page.getByText('原：1234.56', { exact: true }).waitFor()
  // The list is compared as a whole, so a line that is marked without a change fails the test as
  // well as one that is missed.
  expect(await line.locator('.line:has(.changed) dt').allTextContents()).toEqual([
    '招标估算价(万元)',
    '招标方式',
    '开始时间',
    '招标周期(天)',
  ])
})

test.concurrent.each([
  ['SectionWinNoticeAccount', 'getWinNoticeList', { secFlowState: '7' }, { secName: '' }],
  ['SectionPublicityResultsAccount', 'getSecPublicityResultsList', { prState: '7' }, {}],
])("%s pages through the user's own records until it is searched", async (name, call, approved, unsearched) => {
  const page = await enter()
  // Does the deed, scrolls to the last article and returns the body of the request for page 2. The
  // request for page 1 is passed over by the condition, and the wait starts before the deed so
  // that a quick request isn't missed.
  const secondPage = (deed: () => Promise<unknown>) => {
    const asked = page.waitForRequest((sent) => callTo(call)(sent) && sent.postDataJSON().page === 2)
    return during(asked, async () => {
      await deed()
      await quiet(page)
      await front(page).locator('article').last().scrollIntoViewIfNeeded()
    }).then((sent) => sent.postDataJSON())
  }
  const paging = { page: 2, size: 10, ...approved }
  const opened = await secondPage(() => openScreen(page, `${folder}/${name}/index`))
  expect(opened).toEqual({ ...paging, ...unsearched, uId: expect.any(String) })
  await quiet(page)
  const searched = await secondPage(() => front(page).locator('input').press('Enter'))
  // `toEqual` admits no further keys. A search, even with an empty text, therefore has to drop the
  // `uId` that the opening request carried.
  expect(searched).toEqual({ ...paging, secName: '' })
})

test.concurrent('the hub shows the record of every step that a procedure can have', async () => {
  const page = await enter()
  const seen = new Set<string>()
  // One finished section of each bidding method.
  for (const secId of ['7020', '7021', '7022', '7023', '7024']) {
    const section = await openHub(page, secId)
    const { Flowactivtys } = await ask(getFlow, { condition: JSON.stringify(section) })
    for (const { acttemplatecode, actname } of Flowactivtys) {
      // The methods share steps. Each code is opened only in the first section that has it, and
      // the set also keeps the count for the end of the test.
      if (seen.has(acttemplatecode)) continue
      seen.add(acttemplatecode)
      await openStep(page, new RegExp(`^${actname} 已完成`))
      await front(page).getByText(`${actname}详情`).waitFor()
      if (acttemplatecode !== 'SectionAnswerQuestion')
        await front(page).getByText(section.secName, { exact: true }).waitFor()
      expect(await button(page, '去审批').count()).toBe(0)
    }
    await goBack(page)
  }
  // Keeps the loop from passing with too few steps. The number depends on the procedures that the
  // server returns for these five sections.
  expect(seen.size).toBe(35)
  // Lists the steps for which `beijingViews` departs from `stepViews`. Codes that stand only in
  // `beijingViews` don't appear, since the keys come from the other one.
  expect(Object.keys(stepViews).filter((code) => beijingViews[code] !== stepViews[code])).toEqual([
    'SectionNotice',
    'SectionDeterminResult',
    'SectionPublicityResults',
  ])
})

test.concurrent(
  'the hub tells a failed reading from steps not begun, and lists the rounds of clarification',
  async () => {
    const page = await enter()
    // Only the first reading fails, so the retry in the drawer gets a real answer.
    await refuse(page, '**/getFilebySecid', '服务繁忙', { times: 1 })
    await openHub(page, '7005')
    const drawer = await openDrawer(page)
    await press(drawer, '重试')
    // Going back in the browser has to close the drawer and leave the hub open, or the drawer
    // could not be opened again below.
    await page.goBack()
    await drawer.waitFor({ state: 'hidden' })
    await openDrawer(page)
    await page.mouse.click(10, 400)
    await press(drawer, '开标结果 未办理')
    await said(page, '暂未办理')
    await press(drawer, '答疑补疑 办理中')

    const second = front(page).locator('article', { hasText: '第2次办理' })
    await second.getByText('审批中').waitFor()
    await press(second, '详情')
    await at(page, `${folder}/SectionAnswerQuestionAccount/SectionAnswerQuestionAccountDetails`)
    await expectSound(page)
  },
)

test.concurrent('the last approver of tender documents fixes the opening, or can only send them back', async () => {
  const page = await enter()
  // The sample lacks time and place of the opening, which makes the last approver responsible for
  // them.
  const { dId, dOtherFile } = await sampleOf(SectionDocument_VSMK, { dBidTime: null, dLocation: '' })
  await startFlow(dId, 'SectionDocument_VSMK')
  await openTask(page, dId)
  expect(await front(page).locator('[data-field]').count()).toBe(0)
  await toApproval(page)
  await decide(page)

  // Until the flow has said whether this step is the last, the client doesn't treat it as an ordinary step.
  const refused = { json: { success: false, message: '流程服务繁忙' } }
  await page.route('**/getNextActivities', (route) => route.fulfill(refused), { times: 1 })
  await openTask(page, dId)
  await press(page, '去审批')
  await said(page, '请查看后再审批')
  await toApproval(page)
  await front(page).getByText('开标时间不能为空！请返回详情填写').waitFor()
  await press(page, '通过')
  await at(page, 'pageJ/Task/todo')
  // Somebody else may have filled them in meanwhile, so the details are read again. Whoever types isn't interrupted.
  const release = await holdBack(page, /getSecDocumentBydId/)
  await goBack(page)
  const place = front(page).locator('[data-field="dLocation"] input')
  // The place is typed in two halves, and the held answer arrives between them. If it refilled the
  // form, the first half would be lost.
  await place.pressSequentially('第三')
  release()
  await quiet(page)
  await place.pressSequentially('开标室')
  expect(await place.inputValue()).toBe('第三开标室')

  const typed = { dBidTime: '15', dLocation: '第三开标室' }
  await fill(page, [input.day('', 'dBidTime'), input.text('', 'dLocation')], typed)
  // Looking at what somebody else has changed keeps the input. Where both have changed the same, one of them counts.
  await ask(updateSecDocumentById, { dId, dBidTime: dayjs().date(20), dDuration: '三百天' })
  // The other user has changed two fields. The duration was left alone here, so it is only
  // reported and can be looked at. The date is 15 here and 20 there, so the next attempt has to
  // ask which of them counts.
  await press(page, '去审批')
  await popup(page).getByText('工期要求：现在是“三百天”').waitFor()
  await press(popup(page), '重新查看')
  await front(page).getByText('三百天').waitFor()
  await press(page, '去审批')
  await popup(page)
    .getByText(`他人的是“${dayjs().format('YYYY-MM-20')}`)
    .waitFor()
  // The details may ask for the next steps themselves.
  await quiet(page)
  // Both waits begin before the press, because one press causes both requests.
  const update = page.waitForRequest(callTo('/updateSecDocumentById'))
  const asked = page.waitForRequest(callTo('/getNextActivities'))
  const sent = await during(update, () => press(popup(page), '用我的'))
  expect((await asked).postDataJSON().condition).toContain('第三开标室')
  await at(page, 'pageJ/Task/todo')
  // Only the fields edited here and the attachments are sent. `toEqual` would reject a
  // `dDuration`, which could overwrite the 三百天 that the other user has saved. The day 15 becomes a
  // full time with its offset from UTC.
  expect(sent.postDataJSON()).toEqual({
    dId,
    dBidTime: expect.stringMatching(`^${dayjs().format('YYYY-MM')}-15T[\\d:]{8}[+-]\\d\\d:\\d\\d$`),
    dLocation: '第三开标室',
    dOtherFile,
    dOtherFileIds: expect.stringContaining(`${dOtherFile}-0`),
  })
  await decide(page)
  expect(await storedRecord(SectionDocument_VSMK, dId)).toMatchObject({ dState: 7, dLocation: '第三开标室' })
})
