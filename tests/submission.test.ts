import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, openFunction, press, signIn } from './app'
import { answerWith, refuse } from './drive'

const at = (page: Page, file: string) =>
  page.locator(`[data-path="pageF/Design/DesignConcept/${file}"]:visible`).waitFor()

test('a record is filed once, whatever happens on its way', async () => {
  const page = await signIn('demo')
  const saved: { dcId?: string }[] = []
  page.on(
    'request',
    (request) => request.url().includes('createOrUpdateDesignConcept') && saved.push(request.postDataJSON()),
  )

  await openFunction(page, 'DesignConcept')
  await front(page).getByRole('button', { name: '新建' }).click()
  const name = front(page).locator('[data-field="dcName"] input')
  await name.fill('甲 & 乙 100%')
  await front(page)
    .getByRole('button', { name: /选择项目/ })
    .click()
  await press(page, '选择')
  await at(page, 'update')

  await page.context().setOffline(true)
  await press(page, '保存')
  await page.getByText('无网络').waitFor()
  await page.context().setOffline(false)
  expect(await name.inputValue()).toBe('甲 & 乙 100%')

  // The record is saved, its flow refused.
  await press(page, '提交')
  await at(page, 'submit')
  await refuse(page, '**/submitFlow', '流程引擎忙', { times: 1 })
  saved.length = 0
  await press(page, '确认')
  // Nobody knows whether the unanswered save arrived.
  await page.getByText('可能已经保存').waitFor()
  expect(saved).toEqual([])
  await page.getByRole('button', { name: '再次发送' }).click()
  await page.getByText('流程引擎忙').waitFor()

  // Nor whether an unanswered submission has begun the flow.
  await page.route('**/submitFlow', (route) => route.abort(), { times: 1 })
  await press(page, '确认')
  await page.getByText('无网络').waitFor()
  let release!: () => void
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/submitFlow', (route) => held.then(() => route.continue()))
  await press(page, '确认')
  await page.getByText('流程可能已经发起').waitFor()
  await page.getByRole('button', { name: '再次发送' }).click()
  await page.locator('.van-dialog').waitFor({ state: 'hidden' })
  await page.goBack()
  await at(page, 'submit')
  release()
  await at(page, 'index')
  expect(saved).toEqual([expect.not.objectContaining({ dcId: expect.anything() })])
  await expect.poll(() => front(page).getByText('甲 & 乙 100%').count(), { timeout: 30_000 }).toBe(1)
})

const inSheet = (page: Page, name: string) =>
  page.locator('.van-popup:visible').last().getByRole('button', { name, exact: true }).click()

test('a form says what failed, reaches a far day, and warns before a reload', async () => {
  const page = await signIn('demo')
  await refuse(page, '**/getDictionaryTreeByCodes', '字典服务忙')
  await openFunction(page, 'PreProApproval')
  await press(page, '新建')
  const field = (name: string) => page.locator(`[data-field="${name}"]:visible`)
  const reloads = () => page.evaluate(() => dispatchEvent(new Event('beforeunload', { cancelable: true })))

  await field('paType').getByRole('button').click()
  await page.locator('.van-popup .content').getByText('数据字典加载失败').waitFor()
  expect(await reloads()).toBe(true)
  await page.unroute('**/getDictionaryTreeByCodes')
  await inSheet(page, '重试')
  await page.getByRole('option').first().click()
  expect(await reloads()).toBe(false)

  await field('paPlanStart').getByRole('button').click()
  await page.getByLabel('年份').selectOption('1958')
  await page.locator('.van-calendar__day', { hasText: /^15/ }).click()
  await field('paPlanStart')
    .getByText(/^1958-\d\d-15$/)
    .waitFor()

  const money = field('fsMoney').locator('input')
  for (const [button, left] of [
    ['关闭', '500'],
    ['取消', ''],
  ] as const) {
    await money.waitFor({ state: 'hidden' })
    await field('proFundingSources').getByText('添加').click()
    await money.fill('500')
    await inSheet(page, button)
    await money.waitFor({ state: 'hidden' })
    await field('proFundingSources').getByText('添加').click()
    expect(await money.inputValue()).toBe(left)
    await inSheet(page, '关闭')
  }
})

test('a refused list of handlers is said, and can be asked for again', async () => {
  const page = await signIn('demo')
  await openFunction(page, 'DesignConcept')
  await press(page, '新建')
  await front(page).locator('[data-field="dcName"] input').fill('方案')
  await press(page, '选择项目')
  await press(page, '选择')
  await at(page, 'update')
  const open = { datasstus: 'next', Array: [{ nodeid: 'n', nodename: '审核', userlist: [] }] }
  await answerWith(page, '**/getNextActivities', open)
  await refuse(page, '**/GetUserList', '无权查看人员')
  await press(page, '提交')
  await press(page, '选择人员')
  await page.locator('.van-popup .content').getByText('无权查看人员').waitFor()
  await page.unroute('**/GetUserList')
  await inSheet(page, '重试')
  await page.locator('.choice').first().waitFor()
})
