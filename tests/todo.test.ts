import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, openFunction, signIn } from './app'

const button = (page: Page, name: string) =>
  front(page)
    .locator('button', { hasText: new RegExp(`^\\s*${name}\\s*$`) })
    .first()
const cards = (page: Page) => front(page).locator('article')

/** Bodies that the client sends from now on, by the last part of their path. */
function listen(page: Page) {
  const sent: [string, any][] = []
  page.on('request', (request) => {
    const body = request.postData()
    if (body) sent.push([request.url().split('/').at(-1)!, JSON.parse(body)])
  })
  return (name: string) => sent.filter(([call]) => call === name).map(([, body]) => body)
}

test('the to-do list pages, searches, and passes a task on to somebody else', async () => {
  const page = await signIn('leader')
  const sent = listen(page)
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
    .poll(() => sent('getUserTaskList').slice(0, 3))
    .toEqual([{ page: 1, size: 10 }, { page: 2, size: 10, taskname: '' }, { taskname: title }])

  await button(page, '更换操作人').click()
  await button(page, '确认').click()
  await page.getByText('人员必填！').waitFor()
  await front(page).getByPlaceholder('请输入办理意见').fill('出差')
  await button(page, '选择人员').click()
  // A card that is just being drawn has no inner text yet.
  const chosen = (await cards(page).first().locator('h3').textContent())!.trim()
  await button(page, '选择').click()
  await button(page, '确认').click()
  // The list begins anew, without the search.
  await expect.poll(() => sent('getUserTaskList').filter((body) => !('taskname' in body))).toHaveLength(2)
  const [change] = sent('changeProcessOperator')
  expect(change).toMatchObject({
    nextusername: chosen,
    explain: '出差',
    nextuser: [{ userid: change.nextuserid }],
    user_id: change.taskuser,
    taskrule: null,
  })
  expect(change).not.toHaveProperty('tCode')
})

test('a carbon copy is read and answered', async () => {
  const page = await signIn('demo')
  const sent = listen(page)
  await openFunction(page, 'CarbonCopy')
  await button(page, '提交意见').click()
  await front(page).getByPlaceholder('请输入办理意见').fill('已知悉')
  await button(page, '确认').click()
  await cards(page).first().getByText('已知悉').waitFor()
  expect(sent('CctransactionRead')).toEqual([{ CcId: sent('Cctransaction')[0].CcId }])
  expect(sent('fileentitycreate')).toMatchObject([{ ids: '', file_relation_id: expect.stringMatching(/.{36}/) }])
})
