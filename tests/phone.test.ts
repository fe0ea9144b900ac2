import QRCode from 'qrcode'
import { expect, test } from 'vitest'
import { address, openClient } from './app'
import { enter, goHome, openFunction, press } from './drive'

test('a picture of the login code binds the client', async () => {
  const page = await openClient({ bound: false })
  await press(page, '扫码')
  const sheet = page.getByRole('dialog', { name: '扫码' })
  const picture = { name: 'code.png', mimeType: 'image/png', buffer: await QRCode.toBuffer(`site#${address()}`) }
  await sheet.locator('input[type=file]').setInputFiles(picture)
  await sheet.waitFor({ state: 'detached' })
  expect(await page.evaluate(() => localStorage.getItem('pm:url'))).toBe(JSON.stringify(address()))
})

test('the browser’s back button closes one thing at a time, and leaves from a bottom screen', async () => {
  const page = await enter()
  await goHome(page)
  // The step back is delayed, because the last one leaves the page before it could answer `evaluate`.
  const back = () => page.evaluate(() => void setTimeout(() => history.back()))
  const home = page.getByPlaceholder('搜索功能名称')

  await press(page, '扫码')
  const sheet = page.getByRole('dialog', { name: '扫码' })
  await sheet.waitFor()
  await back()
  await sheet.waitFor({ state: 'detached' })
  expect(await home.isVisible()).toBe(true)

  await openFunction(page, 'Task')
  await home.waitFor({ state: 'hidden' })
  await back()
  await home.waitFor()

  await back()
  await page.waitForURL('about:blank')
})
