/*
 * Covers the office screens: sending notices and documents into their flow, and reading
 * statistics, problem rows, departments and meeting rooms. Most tests open a screen by its path
 * and compare either the requests it sends or the text it shows. Lookups and lists are answered or
 * refused by the test itself where a particular answer is needed.
 */
import { expect, test } from 'vitest'
import { Document, Notice } from '@/areas/office/notices'
import {
  answerWith,
  at,
  enter,
  expectSound,
  fileRecord,
  fill,
  openScreen,
  press,
  quiet,
  refuse,
  sampleOf,
  search,
  sentTo,
  storedRecord,
  submitForm,
} from './drive'

test('a request goes to its flow without a chosen handler, in the name of the writer’s department', async () => {
  const page = await enter('wufang')
  await openScreen(page, `${Document.directory}/update`)
  // Fills the first three fields only; the department and the writer's name, expected in the saved
  // record below, must come from the account.
  await fill(page, Document.form!.fields.slice(0, 3), { nType: '请示' })
  await page.route('**/submitFlow', (route) => route.fulfill({ json: { success: true } }))
  await press(page, '提交')
  const submission = await at(page, `${Document.directory}/submit`)
  await quiet(page)
  expect(await submission.getByText('选择人员').count()).toBe(0)
  // Both waits begin before the click, since the save and the flow request follow from it.
  const sent = ['createOrUpdateOaNotice', 'submitFlow'].map((name) => page.waitForRequest(`**/${name}`))
  await press(page, '确认')
  const [record, flow] = (await Promise.all(sent)).map((request) => request.postDataJSON())
  expect(record).toMatchObject({ nType: '0301', dId: '160', dName: '综合办公室', uName: '吴芳', nThumbnailIds: '' })
  // There is a next step, so nextuser has an entry with its activity, though with an empty userid.
  // Without a next step, as in the test below, the list itself is empty.
  expect(flow).toMatchObject({ projectid: 'ALL', nextuser: [{ actityid: expect.stringMatching(/./), userid: '' }] })
})

test('a notice without a next step names no handler', async () => {
  const page = await enter()
  const submissions = sentTo(page, '/submitFlow')
  await answerWith(page, '**/getNextActivities', { datasstus: 'end' })
  await fileRecord(page, Notice)
  // The outer list also proves that the notice was submitted exactly once.
  expect(submissions.map(({ nextuser }) => nextuser)).toEqual([[]])
})

test('a document isn’t saved without its department when that lookup is refused', async () => {
  const page = await enter('wufang')
  const { nId } = await sampleOf(Document, { dId: '111', dName: '第一项目部', nState: 0 })
  const lookup = '**/getUserDepartmentSelect'
  await refuse(page, lookup, '部门服务繁忙')
  await openScreen(page, `${Document.directory}/edit`, { entityID: nId })
  await press(page, '保存')
  // Declines to go on without the department. The stored 111 must then be untouched, neither
  // blanked nor replaced.
  await page.getByRole('button', { name: '暂不继续' }).click()
  await quiet(page)
  expect(await storedRecord(Document, nId)).toMatchObject({ dId: '111' })
  await page.unroute(lookup)
  // With the lookup answering again, the same save replaces 111 by the writer's own department,
  // 160.
  await submitForm(page, Document, '保存')
  expect(await storedRecord(Document, nId)).toMatchObject({ dId: '160' })
})

test('a name in a notice’s text doesn’t pass for the app’s shell', async () => {
  const page = await enter()
  // Browsers make an image with a name reachable as a property of window, so this one would appear
  // as window.Capacitor. The next screen is opened while that could have an effect.
  const data = { nId: '1', nContent: '<img name="Capacitor">' }
  await answerWith(page, '**/getOaNoticeByNid*', data)
  await openScreen(page, 'pageH/OA/Notice/NoticeDetails', { entityID: '1' })
  await openScreen(page, 'pageH/OA/Notice/index')
  await expectSound(page)
})

test('the statistics open on 2021, and later pages go on with the year that was searched', async () => {
  const page = await enter()
  const asked: string[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('TaskStatistics'))
      asked.push(`${request.postDataJSON().page}:${request.postDataJSON().year}`)
  })
  const screen = await openScreen(page, 'pageH/OA/Supervisestatistics/index')
  // Undefined stands for the year the screen opens with, and '' for a search with the year
  // cleared, which has to be sent as empty and not fall back to 2021.
  for (const year of [undefined, '2023', '']) {
    if (year !== undefined) {
      await search(screen, year)
      await quiet(page)
    }
    await screen.locator('.scroller').evaluate((scroller) => scroller.scrollTo(0, scroller.scrollHeight))
    // The eleventh article exists only once more than ten have been loaded. It needs only to be
    // attached, as it may lie outside the visible part.
    await screen.locator('article').nth(10).waitFor({ state: 'attached' })
  }
  // Scrolling may load further pages, so only requests for pages 1 and 2 are compared.
  expect(asked.filter((one) => /^[12]:/.test(one))).toEqual(['1:2021', '2:2021', '1:2023', '2:2023', '1:', '2:'])
})

test('a problem row is found by its id alone, however far down the list it stands', async () => {
  const page = await enter()
  await page.route('**/getOaProblemDtlList', (route) => {
    const { page } = route.request().postDataJSON()
    // Each page holds one row whose id is the page number, and pages after the third are empty. Id
    // 3 is thus met on the third request, while 9 is reported missing once the list runs out.
    const data = page > 3 ? [] : [{ pmdId: page, pmdContent: `第${page}页的问题` }]
    return route.fulfill({ json: { success: true, data } })
  })
  const details = 'pageH/OA/ProblemFeedback/ProblemFeedbackDetails'
  await (await openScreen(page, details, { entityID: '3' })).getByText('第3页的问题').waitFor()
  await (await openScreen(page, details, { entityID: '9' })).getByText('记录不存在').waitFor()
})

test('a department deep in the tree opens its staff under its path', async () => {
  const page = await enter()
  const tree = await openScreen(page, 'pageH/OA/Department/index')
  // From the top down, as a department can be expanded only when the one above it is open.
  for (const name of ['集团公司', '工程管理部'])
    await tree.getByRole('treeitem').filter({ hasText: name }).getByRole('button', { name: '展开' }).click()
  await press(page, '第一项目部')
  const staff = await at(page, 'pageH/OA/Department/details')
  await staff.getByText('当前路径：集团公司工程管理部第一项目部').waitFor()
  await expectSound(page)
  expect(await staff.locator('article h3').allTextContents()).toEqual(['陈晓峰'])
})

test('a meeting room shows its labels, for which the platform has no values', async () => {
  const page = await enter()
  const room = await openScreen(page, 'pageH/OA/Meeting/MeetingRoom/MeetingRoomDetails', { entityID: '1' })
  await expectSound(page)
  // The labels must be drawn even where their values are missing.
  expect(await room.locator('dt').count()).toBe(7)
})
