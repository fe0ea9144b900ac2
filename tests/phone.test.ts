import QRCode from 'qrcode'
import { expect, test } from 'vitest'
import { address, openClient } from './app'
import { enter, goHome, openFunction, press } from './drive'

test('a picture of the login code binds the client, after one that can’t be read', async () => {
  const page = await openClient({ bound: false })
  const errors: string[] = []
  page.on('console', (message) => message.type() === 'error' && errors.push(message.text()))
  await press(page, '扫码')
  const sheet = page.getByRole('dialog', { name: '扫码' })
  const choose = (buffer: Buffer) =>
    sheet.locator('input[type=file]').setInputFiles({ name: 'code.png', mimeType: 'image/png', buffer })
  await choose(Buffer.from('no picture'))
  await page.getByText('图片中没有二维码').waitFor()
  await choose(await QRCode.toBuffer(`site#${address()}`))
  await sheet.waitFor({ state: 'detached' })
  expect(await page.evaluate(() => localStorage.getItem('pm:url'))).toBe(JSON.stringify(address()))
  expect(errors).toEqual([])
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
