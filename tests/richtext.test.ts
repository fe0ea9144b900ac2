import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answerWith, enter, front, openFunction, press } from './drive'

const editor = (page: Page) => front(page).locator('[contenteditable]')

async function openReports(page: Page) {
  await openFunction(page, 'WorkReportDaily')
  await front(page).locator('article').first().waitFor()
}

const paste = (page: Page, html: string) =>
  editor(page).evaluate((area, html) => {
    const clipboardData = new DataTransfer()
    clipboardData.setData('text/html', html)
    area.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }))
  }, html)

test('a report is sent as it was typed, and comes back to be changed', async () => {
  const page = await enter()
  await openReports(page)
  await press(page, '新建')
  await front(page).locator('[data-field="wrTitle"] input').fill('浇筑 & 养护')
  await front(page).locator('[data-field="wrDate"] button').click()
  await page.locator('.van-popup:visible .van-calendar__day', { hasText: /^15/ }).first().click()

  await editor(page).click()
  await page.keyboard.type('今日')
  await page.keyboard.press('Enter')
  await press(page, '项目符号')
  await page.keyboard.type('浇筑')
  await page.keyboard.press('Enter')
  await paste(page, '<b style="color: red" onclick="alert(1)">养护</b><script>alert(1)</script>')
  const saved = page.waitForRequest((request) => request.url().includes('createOrUpdateOaWorkReport'))
  await press(page, '保存')
  const written = '<p>今日</p><ul><li>浇筑</li><li><b>养护</b></li></ul>'
  expect((await saved).postDataJSON()).toMatchObject({ wrTitle: '浇筑 & 养护', wrType: '0401', wrContent: written })

  await front(page).locator('article', { hasText: '浇筑 & 养护' }).getByRole('button', { name: '编辑' }).click()
  await editor(page).waitFor()
  expect(await editor(page).innerHTML()).toBe(written)
})

test('what others wrote runs nothing and stays in its card', async () => {
  const page = await enter()
  const wrContent = `<p data-running="alone">正文</p><img src="x" onerror="window.ran = true"><div style="position: fixed; inset: 0; z-index: 99"></div>
    <svg><a href="http://foreign.test/"><rect width="99" height="99" /></a></svg>
    <map name="m"><area shape="default" href="http://foreign.test/"></map>`
  await answerWith(page, '**/getOaWorkReportById*', { wrId: '1', wrContent })
  await openReports(page)
  await front(page).locator('article', { hasText: '审批通过' }).first().getByRole('button', { name: '详情' }).click()
  await front(page).getByText('正文').waitFor()
  expect(await front(page).locator('[href*="foreign.test"], [data-running]').count()).toBe(0)
  await press(page, '审批流程')
  expect(await page.evaluate(() => 'ran' in window)).toBe(false)
})

test('erasing and breaking lines in a table keeps its cells', async () => {
  const page = await enter()
  const wrContent = '<table><tbody><tr><td>工期</td><td>九十天</td></tr></tbody></table><p>末段</p>'
  const data = { wrId: '1', wrState: 0, wrTitle: '来文', wrDate: '2026-03-05', wrContent }
  await answerWith(page, '**/getOaWorkReportById*', data)
  await answerWith(page, '**/createOrUpdateOaWorkReport', '1')
  await openReports(page)
  await press(page, '编辑')

  await editor(page).getByText('工期').click()
  for (const key of ['End', 'Delete', 'Enter']) await page.keyboard.press(key)
  await page.keyboard.type('合计')
  await editor(page).getByText('九十天').click()
  for (const key of ['End', ...Array(5).fill('Backspace')]) await page.keyboard.press(key)
  await page.keyboard.type('百日')
  const saved = page.waitForRequest('**/createOrUpdateOaWorkReport')
  await press(page, '保存')
  expect((await saved).postDataJSON().wrContent).toMatch(/<td>工期<br>合计(<br>)?<\/td><td>百日(<br>)?<\/td>.*<p>末段/)
})

test('a change keeps the tables, pictures and styles of another editor, also through undo and cut', async () => {
  const page = await enter()
  const foreign = [
    '<center><font color="red" face="仿宋">红头</font></center>',
    '<table border="1" style="width: 100%;"><tbody><tr><td colspan="2" style="background: yellow;">工期</td></tr></tbody></table>',
    '<p class="lead" style="text-indent: 2em;"><strong>附图</strong><span style="font-size: 20px; color: blue;">如下</span></p>',
  ].join('')
  const picture = '<img src="data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==" width="40">'
  const data = {
    wrId: '1',
    wrState: 0,
    wrTitle: '来文',
    wrDate: '2026-03-05',
    wrContent: `${foreign}<p class="van-overlay">图${picture}末段</p>`,
  }
  await answerWith(page, '**/getOaWorkReportById*', data)
  await answerWith(page, '**/createOrUpdateOaWorkReport', '1')
  await openReports(page)
  await press(page, '编辑')

  // Looking at the text is no change: the form is left without a question. Its classes don't pass for an open popup.
  await editor(page).getByText('末段').click()
  await page.evaluate(() => history.back())
  await press(page, '编辑')

  await editor(page).getByText('末段').click()
  await page.keyboard.type('误')
  await press(page, '撤销')
  await press(page, '撤销')
  await editor(page).getByText('末段').click()
  for (const key of ['Home', 'Shift+End', 'ControlOrMeta+x', 'ControlOrMeta+v']) await page.keyboard.press(key)
  await page.keyboard.type('已阅')
  const saved = page.waitForRequest('**/createOrUpdateOaWorkReport')
  await press(page, '保存')
  const { wrContent } = (await saved).postDataJSON()
  expect(wrContent).toContain(foreign)
  expect(wrContent).toContain(`图${picture}末段已阅`)
})
