/*
 * Checks what depends on the phone and its browser: a login code read from a picture, the back
 * button, the space left by the keyboard, and blocked site data. Two tests open a client that
 * isn't bound yet, because they are about its very start. The others enter first.
 */
import type { Locator } from 'playwright-core'
import QRCode from 'qrcode'
import { expect, test } from 'vitest'
import { address, openClient } from './app'
import { enter, front, goHome, openFunction, openScreen, press, quiet, said } from './drive'

test('a picture of the login code binds the client, after one that can’t be read', async () => {
  const page = await openClient({ bound: false })
  // Collected from before the first scan, so that a picture without a code, which is an expected
  // case, may not end up as an error in the console.
  const errors: string[] = []
  page.on('console', (message) => message.type() === 'error' && errors.push(message.text()))
  await press(page, '扫码')
  const sheet = page.getByRole('dialog', { name: '扫码' })
  const choose = (buffer: Buffer) =>
    sheet.locator('input[type=file]').setInputFiles({ name: 'code.png', mimeType: 'image/png', buffer })
  await choose(Buffer.from('no picture'))
  await said(page, '图片中没有二维码')
  await choose(await QRCode.toBuffer(`site#${address()}`))
  await sheet.waitFor({ state: 'detached' })
  // What stands before the `#` is dropped. The rest is stored as JSON, hence with quotes around
  // it.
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
  // This step may only close the sheet. If it also left the home screen, the check below would
  // fail.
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

test('the line being typed stays above the keyboard, and a long text stands still when it is left', async () => {
  const page = await enter()
  // A low window stands in for a screen whose lower part the keyboard covers.
  await page.setViewportSize({ width: 390, height: 500 })
  await openScreen(page, 'pageA/Supervision/SupWorkReportDaily/update')
  const text = front(page).locator('textarea').last()
  const scroller = front(page).locator('.scroller')
  const end = async (part: Locator) => part.evaluate((element) => element.getBoundingClientRect().bottom)
  await text.click()
  for (let line = 0; line < 20; line++) {
    await page.keyboard.insertText('三层梁板今天浇筑完毕，质量合格。')
    // Scrolling may follow the input a little later, so the lower edge of the text is measured
    // again until it lies within the scroller.
    await expect.poll(() => end(text)).toBeLessThanOrEqual(await end(scroller))
  }
  const place = () => scroller.evaluate((element) => element.scrollTop)
  const before = await place()
  // Twenty sentences of 16 characters make 320, so the caret goes to ten characters before the
  // end. One more character and the loss of focus must then leave the scroll position as it was.
  await text.evaluate((element: HTMLTextAreaElement) => element.setSelectionRange(310, 310))
  await page.keyboard.insertText('已')
  await text.blur()
  await quiet(page)
  expect(await place()).toBe(before)
})

test('a browser that blocks site data is told so', async () => {
  const page = await openClient({ bound: false })
  // An init script takes effect with the next load, hence the reload below.
  await page.addInitScript(() =>
    Object.defineProperty(window, 'localStorage', {
      // The getter itself throws, as in such a browser: merely naming `localStorage` fails, before
      // any method is called.
      get() {
        throw new DOMException('Access is denied for this document.', 'SecurityError')
      },
    }),
  )
  // The page stops its own loading.
  await page.reload({ waitUntil: 'commit' })
  await page.getByText('浏览器禁止本网站保存数据').waitFor()
})
