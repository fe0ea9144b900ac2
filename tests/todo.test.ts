import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { DesignConcept } from '@/areas/design/DesignConcept'
import {
  answerWith,
  ask,
  at,
  during,
  enter,
  front,
  goBack,
  holdBack,
  loseAnswer,
  loseRequest,
  openFunction,
  openScreen,
  popup,
  press,
  quiet,
  said,
  sampleOf,
  sentTo,
  startFlow,
  toApproval,
  upload,
} from './drive'

const cards = (page: Page) => front(page).locator('article')
const idsShown = (page: Page) =>
  cards(page).evaluateAll((all) => all.slice(0, 3).map((card) => card.getAttribute('data-id')))

/** The list is answered as it is now, also after a task has left it. */
const listLate = async (page: Page, account: string) =>
  answerWith(page, '**/getUserTaskList', await ask('/pm/v1/todoCenter/getUserTaskList', { page: 1, size: 10 }, account))

test('the to-do list pages, searches, and passes a task on to somebody else', async () => {
  const page = await enter('leader')
  const lists = sentTo(page, '/getUserTaskList')
  const changes = sentTo(page, '/changeProcessOperator')
  await openFunction(page, 'Task')
  await cards(page).nth(9).waitFor()
  const title = (await cards(page).first().locator('h3').innerText()).split(':')[1]!
  await front(page)
    .locator('.scroller')
    .evaluate((scroller) => scroller.scrollTo(0, scroller.scrollHeight))
  await cards(page).nth(10).waitFor()
  await front(page).getByPlaceholder('请输入任务名称').fill(title)
  await page.keyboard.press('Enter')
  await expect
    .poll(() => lists.slice(0, 3))
    .toEqual([{ page: 1, size: 10 }, { page: 2, size: 10, taskname: '' }, { taskname: title }])

  await press(page, '更换操作人')
  await press(page, '确认')
  await page.getByText('人员必填！').waitFor()
  await front(page).getByPlaceholder('请输入办理意见').fill('出差')
  await press(page, /选择人员/)
  // A card that is just being drawn has no inner text yet.
  const chosen = (await cards(page).first().locator('h3').textContent())!.trim()
  await press(page, '选择')
  await listLate(page, 'leader')
  await press(page, '确认')
  // The list begins anew, without the search.
  await expect.poll(() => lists.filter((body) => !('taskname' in body))).toHaveLength(2)
  const [change] = changes
  expect(change).toMatchObject({
    nextusername: chosen,
    explain: '出差',
    nextuser: [{ userid: change!.nextuserid }],
    user_id: change!.taskuser,
    taskrule: null,
  })
  expect(change).not.toHaveProperty('tCode')
  await quiet(page)
  expect(await idsShown(page)).not.toContain(change!.taskid)
})

test('a carbon copy is read and answered', async () => {
  const page = await enter()
  const reads = sentTo(page, '/CctransactionRead')
  const answers = sentTo(page, '/Cctransaction')
  const bindings = sentTo(page, '/fileentitycreate')
  await openFunction(page, 'CarbonCopy')
  await press(page, '提交意见')
  await front(page).getByPlaceholder('请输入办理意见').fill('已知悉')
  await press(page, '确认')
  await cards(page).first().getByText('已知悉').waitFor()
  expect(reads).toEqual([{ CcId: answers[0]!.CcId }])
  await expect.poll(() => bindings).toMatchObject([{ ids: '', file_relation_id: expect.stringMatching(/.{36}/) }])

  // A further reply begins with the earlier one. Its lost answer isn't forgotten with the screen, nor are its files.
  const opinion = () => front(page).getByPlaceholder('请输入办理意见')
  await press(page, '提交意见')
  expect(await opinion().inputValue()).toBe('已知悉')
  await opinion().fill('已知悉，请归档')
  await loseAnswer(page, '**/Cctransaction', { times: 1 })
  await press(page, '确认')
  await said(page, '无法连接服务器')
  await goBack(page)
  await press(page, '提交意见')
  await press(page, /上传附件/)
  await upload(await at(page, 'pageJ/Upload/index'), '回执.pdf')
  await goBack(page)
  await press(page, '提交意见')
  expect(await opinion().inputValue()).toBe('已知悉，请归档')
  await press(page, '确认')
  await loseRequest(page, '**/fileentitycreate', { times: 1 })
  await press(popup(page), '再次发送')
  await said(page, '附件将在下次打开待办时提交')
  await openFunction(page, 'Task')
  await expect.poll(() => bindings).toHaveLength(3)
  expect(bindings[2]).toMatchObject({ ids: expect.stringMatching(/.{36}/), taskProseeid: answers[0]!.CcId })
})

test('the to-do list comes back at the place where the user left it, without what has been decided', async () => {
  const page = await enter('leader')
  const tasks = Array.from({ length: 30 }, (_, n) => ({ taskid: `${n}`, taskname: `任务${n}`, tCode: 'DesignConcept' }))
  await page.route('**/getUserTaskList', (route) => {
    const { page, size } = route.request().postDataJSON()
    return route.fulfill({ json: { success: true, data: tasks.slice((page - 1) * size, page * size) } })
  })
  await openFunction(page, 'Task')
  for (const seen of [10, 20, 30]) {
    await cards(page)
      .nth(seen - 1)
      .waitFor()
    await front(page)
      .locator('.scroller')
      .evaluate((scroller) => scroller.scrollTo(0, scroller.scrollHeight))
  }
  await front(page).getByText('加载到底了').waitFor()

  const lists = sentTo(page, '/getUserTaskList')
  await cards(page).last().locator('h3').click()
  await at(page, 'pageF/Design/DesignConcept/DesignConceptDetails')
  tasks.pop()
  await goBack(page)
  await expect.poll(() => cards(page).count()).toBe(29)
  expect(lists).toEqual([{ page: 1, size: 10 }, ...[2, 3].map((page) => ({ page, size: 10, taskname: '' }))])
  expect((await cards(page).last().boundingBox())!.y).toBeLessThan(844)

  // Also if the next task is opened before the list has been loaded again.
  const release = await holdBack(page, '**/getUserTaskList')
  for (let visit = 0; visit < 2; visit++) {
    await cards(page).last().locator('h3').click()
    await at(page, 'pageF/Design/DesignConcept/DesignConceptDetails')
    if (visit) release()
    await quiet(page)
    await goBack(page)
  }
  await quiet(page)
  expect(await cards(page).count()).toBe(29)
  expect((await cards(page).last().boundingBox())!.y).toBeLessThan(844)
})

test('a decided task leaves the list at once, and the first tap on the next one counts', async () => {
  for (let count = 0; count < 3; count++) await startFlow((await sampleOf(DesignConcept)).dcId, 'DesignConcept')
  const page = await enter('zhouqiang')
  await openFunction(page, 'Task')
  await cards(page).nth(2).waitFor()
  const [, second, third] = await idsShown(page)

  await press(page, '审批')
  await toApproval(page)
  await press(page, '通过并结束')
  await front(page).getByPlaceholder('请输入审批意见').fill('同意')
  await listLate(page, 'zhouqiang')
  const answers = await during(page.waitForResponse(/submitFlow/), () => press(page, '提交')).then(() =>
    holdBack(page, '**/getUserTaskList'),
  )
  await said(page, '提交成功')
  // The screen closes by itself a second later, and a slow hand must not close the list.
  await page.evaluate(`document.querySelector('[data-path="pageJ/Task/acceptEnd"] .van-nav-bar__left')?.click()`)
  await at(page, 'pageJ/Task/index')
  expect((await idsShown(page)).slice(0, 2)).toEqual([second, third])
  const { x, y } = (await cards(page).first().locator('h3').boundingBox())!
  await page.touchscreen.tap(x + 9, y + 9)
  await at(page, 'pageF/Design/DesignConcept/DesignConceptDetails')
  answers()
  await goBack(page)
  await quiet(page)
  expect((await idsShown(page)).slice(0, 2)).toEqual([second, third])
})

test('a pull-down that begins on the spinner ends with the finger, though the rows have taken its place', async () => {
  const page = await enter()
  const answer = await holdBack(page, '**/getUserCarbonCopyList')
  await openFunction(page, 'CarbonCopy')
  const spinner = (await front(page).locator('.paged .wait').boundingBox())!
  const phone = await page.context().newCDPSession(page)
  const finger = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...down: number[]) =>
    phone.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: down.map((by) => ({ x: 195, y: spinner.y + 90 + by })),
    })
  const pulled = () =>
    front(page)
      .locator('.van-pull-refresh__track')
      .evaluate((track) => track.style.transform)

  await finger('touchStart', 0)
  for (const by of [10, 20, 30, 40]) await finger('touchMove', by)
  await expect.poll(pulled).not.toBe('')
  answer()
  await cards(page).first().waitFor()
  await finger('touchEnd')
  await expect.poll(pulled).toBe('')
})

test('a time that comes as a number hides nothing else', async () => {
  const page = await enter()
  await answerWith(page, '**/getUserTaskProcessList', [{ tpId: '1', tpName: '方案设计', tpSigntime: 1709596800000 }])
  await openFunction(page, 'TaskProcess')
  await cards(page).getByText('方案设计').waitFor()
  const list = [{ actname: '部门审核', tpUserName: '李建国', tpDotime: 1709596800000 }]
  const history = await openScreen(page, 'pageJ/Approvalrecord/index', { list })
  await history.getByText('李建国').waitFor()
})
