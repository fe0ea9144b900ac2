import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answerWith, enter, front, openFunction, press } from './drive'

const asks = async (page: Page, path: string) =>
  (await page.waitForRequest((request) => request.url().includes(path))).postDataJSON()

test('a month is searched for as a whole, on later pages too, and the statement keeps it', async () => {
  const page = await enter()
  await page.clock.setFixedTime(new Date('2024-03-31T10:00:00'))
  await openFunction(page, 'WorkReportMonthlyExport')
  await page.locator('.van-dialog__confirm').click()
  await press(page, /请选择月份/)
  await page.locator('.van-picker__confirm:visible').click()

  const search = {
    value: expect.stringMatching(/^2024-03-31T10:00:00[+-]/),
    page: 1,
    size: 10,
    state: 7,
    sortType: 'asc',
    sortFiled: 'pName',
    year: '2024',
    month: '3',
  }
  const questions = Promise.all([asks(page, 'getProMonthlyReport'), asks(page, 'getProjectInvStatistics')])
  await press(page, '搜索')
  expect(await questions).toEqual([search, search])

  const next = asks(page, 'getProMonthlyReport')
  await front(page).getByRole('button', { name: '详情' }).nth(9).scrollIntoViewIfNeeded()
  expect(await next).toEqual({ ...search, page: 2 })

  // Another month that is chosen but not searched for doesn't rename the figures.
  await press(page, /2024-03/)
  await page.locator('.van-picker-column__item--selected + li').first().click()
  await page.locator('.van-picker__confirm:visible').click()
  await front(page).getByText('2025-03').waitFor()
  await press(page, '详情')
  await front(page).getByText('截止2023年末累计完成投资(万元)').waitFor()
  await front(page).getByText('2024年3月投资完成情况统计表').waitFor()
})

test.each([
  ['with marks', '<p>主体<b>封顶</b></p><p>砌体开始</p>', '主体封顶\n\n砌体开始'],
  ['without', '强度<C30的部位已处理\n砌体开始', '强度<C30的部位已处理\n砌体开始'],
])('a project report written %s reads as it was written', async (_, wrContent, shown) => {
  const page = await enter()
  await answerWith(page, '**/getOaWorkReportById*', { wrId: '1', wrContent })
  await openFunction(page, 'WorkReportMonthly_VSMK')
  await press(page, '详情')
  await front(page).locator('.rich').waitFor()
  expect(await front(page).locator('.rich').innerText()).toBe(shown)
})
