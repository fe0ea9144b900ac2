import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { enter, front, openFunction, press, sentTo } from './drive'

const cards = (page: Page) => front(page).locator('article')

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
  expect(bindings).toMatchObject([{ ids: '', file_relation_id: expect.stringMatching(/.{36}/) }])
})
