/*
 * Tests the check-in page, which runs in a frame of the client and speaks to it through posted
 * messages. The first test goes from a refused position and a failed load to a punch and its
 * statistics. The second puts stubs in place of the framed page and posts messages from different
 * senders. Both compare the token in localStorage before and after, to tell whether the client has
 * taken over another one.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { address, openClient } from './app'
import { at, button, expectSound, front, loseRequest, openFunction, press, typeLogin } from './drive'

const token = (page: Page) => page.evaluate(() => JSON.parse(localStorage.getItem('pm:token')!))

/** The check-in page gets the account and password that the login screen has stored. */
async function withStoredAccount() {
  const page = await openClient()
  await typeLogin(page, 'wufang')
  await at(page, 'pages/Home/index')
  return page
}

async function allowPosition(page: Page) {
  await page.context().setGeolocation({ longitude: 116.404, latitude: 39.915 })
  await page.context().grantPermissions(['geolocation'])
}

test('a position that can’t be had is tried again, and so is a page that doesn’t load; the punch then stands in the statistics', async () => {
  const page = await withStoredAccount()
  const first = await token(page)
  // An empty list grants nothing, so the first attempt to get a position fails.
  await page.context().grantPermissions([])
  await openFunction(page, 'Attendance')
  await front(page).getByText('无法获取当前位置').waitFor()

  await allowPosition(page)
  // The pattern matches the bare `/outside` as well as the page below it.
  await loseRequest(page, /\/outside(\/Attendance\/Index.*)?$/, { times: 2 })
  await press(page, '重试')
  await button(page, /重新加载/).waitFor()
  const opened = page.waitForRequest('**/Attendance/Index?*')
  await press(page, /重新加载/)
  // The position arrives shifted from the 116.404 and 39.915 that were granted, and the statistics
  // later show the same shifted longitude.
  expect((await opened).url()).toMatch(/\?_o=wufang&_d=04[0-9a-f]+&_c=116\.410\d+,39\.916\d+&_a=demo$/)
  const outside = front(page).frameLocator('iframe')
  await outside.getByRole('button', { name: '打卡' }).click()
  await outside.getByText('打卡成功').waitFor()
  expect(await token(page)).not.toBe(first)

  await outside.getByRole('button', { name: '考勤统计' }).click()
  const statistics = await at(page, 'pageC/Attendance/Statistics')
  await statistics.locator('li', { hasText: '上班' }).getByText('116.41024').waitFor()
  await statistics.locator('.van-calendar__selected-day', { hasText: '打卡' }).waitFor()

  await statistics.locator('.van-calendar__header-action').first().click()
  // `nth` counts from zero, so this opens the tenth day that bears a punch.
  await statistics.locator('.van-calendar__day', { hasText: '打卡' }).nth(9).click()
  await statistics.locator('li', { hasText: '下班(17:30)' }).getByText('打卡时间').waitFor()
  await expectSound(page)
})

test('only the check-in page itself is heard, and it opens nothing but the statistics', async () => {
  const page = await withStoredAccount()
  await allowPosition(page)
  await page.route('**/Attendance/Index?*', (route) => route.fulfill({ contentType: 'text/html', body: 'page' }))
  const stranger = 'http://localhost:8/stranger'
  await page.route(stranger, (route) => route.fulfill({ contentType: 'text/html', body: 'stranger' }))
  await openFunction(page, 'Attendance')
  /** Posts a message from the frame once it shows this text, and then sends the frame to the address `next`. */
  const post = (shown: string, entry: object, next = '') =>
    front(page)
      .frameLocator('iframe')
      .getByText(shown)
      .evaluate(
        (_, { entry, next }) => {
          // The message leaves before the frame does. The timeout lets this call return first,
          // since its document is gone once the frame has moved on.
          parent.postMessage([entry], '*')
          if (next) setTimeout(() => location.replace(next))
        },
        { entry, next },
      )
  await front(page).locator('iframe').waitFor()
  const before = await token(page)

  // This one comes from the client's own window instead of the frame.
  await page.evaluate(() => postMessage([{ token: 'of another window' }], '*'))
  await post('page', { open: 'pages/Mine/changePassword' }, stranger)
  await post(
    'stranger',
    { token: 'of another origin', open: 'pageC/Attendance/Statistics' },
    `${address()}/outside/Attendance/Index?again`,
  )
  // The only message that may have an effect is posted last. Once its screen is open, the earlier
  // ones have had their turn, so the checks below needn't wait for something that must not happen.
  await post('page', { open: 'pageC/Attendance/report' })

  await at(page, 'pageC/Attendance/report')
  expect(await token(page)).toBe(before)
  expect(await page.locator('[data-path$="changePassword"], [data-path$="Statistics"]').count()).toBe(0)
})
