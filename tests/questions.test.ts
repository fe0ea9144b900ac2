import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { at, enter, front, holdBack, openFunction, openScreen, popup, press } from './drive'

const form = 'pageF/Design/DesignConcept/update'
const name = (page: Page) => front(page).locator('[data-field="dcName"] input')

/** Leaves a touched form, which must ask before. */
async function leaveAsked(page: Page) {
  await openScreen(page, form)
  await name(page).fill('试')
  await page.goBack()
  await popup(page).getByText('离开后，已填写的内容不会保存。').waitFor()
  // Neither Escape nor the back key gives the answer that loses something.
  await page.keyboard.press('Escape')
  await page.goBack()
  await popup(page).waitFor({ state: 'hidden' })
  expect(await name(page).inputValue()).toBe('试')
  await page.goBack()
  await press(popup(page), '离开')
  await page.locator(`[data-path="${form}"]`).waitFor({ state: 'detached' })
}

test('a dialog that closes without its buttons lets the next question through', async () => {
  const page = await enter()
  await openFunction(page, 'WorkReportMonthlyExport')
  await popup(page).getByText('先选择月份').waitFor()
  await page.touchscreen.tap(195, 60)
  await popup(page).waitFor({ state: 'hidden' })
  await page.goBack()
  await leaveAsked(page)
})

test('a question closes with the screen that asked it', async () => {
  const page = await enter()
  await openScreen(page, form)
  await front(page).locator('[data-kind=files] button').first().click()
  const uploads = await at(page, 'pageJ/Upload/index')
  const release = await holdBack(page, '**/uploadFile')
  const file = { name: 'a.pdf', mimeType: 'application/pdf', buffer: Buffer.from('file') }
  await uploads.locator('input[type=file]').last().setInputFiles(file)
  await press(uploads, /传完后返回/)
  await page.goBack()
  await popup(page).getByText('还有 1 个文件没有传完').waitFor()
  release()
  await front(page).getByText('a.pdf').waitFor()
  await popup(page).waitFor({ state: 'hidden' })
  await page.goBack()
  await press(popup(page), '离开')
  await leaveAsked(page)
})
