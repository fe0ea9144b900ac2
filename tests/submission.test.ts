import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, openFunction, press, signIn } from './app'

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
  await page.route('**/submitFlow', (route) => route.fulfill({ json: { success: false, message: '流程引擎忙' } }), {
    times: 1,
  })
  saved.length = 0
  await press(page, '确认')
  // Nobody knows whether the unanswered save arrived.
  await page.getByText('可能已经保存').waitFor()
  expect(saved).toEqual([])
  await page.getByRole('button', { name: '再次发送' }).click()
  await page.getByText('流程引擎忙').waitFor()

  await page.route('**/submitFlow', (route) => new Promise((done) => setTimeout(() => done(route.continue()), 500)))
  await press(page, '确认')
  await page.goBack()
  await at(page, 'submit')
  await at(page, 'index')
  expect(saved).toEqual([expect.not.objectContaining({ dcId: expect.anything() })])
  expect(await front(page).getByText('甲 & 乙 100%').count()).toBe(1)
})
