import { expect, test, vi } from 'vitest'
import { projectPanorama } from '@/areas/site/media'
import { address, openClient } from './app'
import {
  at,
  during,
  enter,
  filesOf,
  expectSound,
  fill,
  front,
  openScreen,
  press,
  quiet,
  sampleOf,
  storedRecord,
  submitForm,
} from './drive'

const cameras = 'pageH/Sitemanagement/Camera'

test('a chosen project keeps all its cameras under "加载更多", and one of them plays', async () => {
  const page = await enter()
  const list = await openScreen(page, `${cameras}/index`)
  const shown = list.locator('article', { hasText: '滨江新城综合开发项目' }).locator('.camera')
  expect(await shown.count()).toBe(4)
  await press(page, '选择项目')
  await page.locator('.van-popup').getByText('滨江新城综合开发项目').click()
  await quiet(page)
  await press(page, '加载更多')
  await list.getByText('暂无更多数据').waitFor()
  expect([await list.locator('article').count(), await shown.count()]).toEqual([1, 6])

  await shown.first().click()
  const video = front(page).frameLocator('iframe').locator('video')
  const played = () => video.evaluate((video: HTMLVideoElement) => video.currentTime)
  await vi.waitFor(async () => expect(await played()).toBeGreaterThan(0.5))
  await expectSound(page)

  const isFull = () => page.evaluate(() => !!document.fullscreenElement)
  await front(page).frameLocator('iframe').getByRole('button', { name: '整体全屏' }).click()
  await expect.poll(isFull).toBe(true)
  await page.goBack()
  await expect.poll(isFull).toBe(false)
  await at(page, `${cameras}/CameraDetails`)

  // The Android app's web view ends a full screen at once.
  await video.evaluate(() => (Element.prototype.requestFullscreen = async () => {}))
  await page.evaluate(() => {
    const plugins = { ScreenOrientation: { unlock: async () => {} } }
    const app = { Capacitor: { isNativePlatform: () => true }, CapacitorCustomPlatform: { name: 'android', plugins } }
    Object.assign(window, app)
  })
  const height = () => video.evaluate((video) => video.clientHeight)
  await front(page).frameLocator('iframe').getByRole('button', { name: '整体全屏' }).click()
  await expect.poll(height).toBe(844)
  await page.goBack()
  await expect.poll(height).toBeLessThan(300)
  await page.goBack()
  await at(page, `${cameras}/index`)
})

test('a camera’s own address is opened only when it is a web address', async () => {
  const page = await enter()
  const screen = await openScreen(page, `${cameras}/CameraDetails`, {
    list: { sscKind: '02', sscUrl: 'javascript:parent.ran = true' },
  })
  await screen.getByText('无法打开').waitFor()
  expect(await screen.locator('iframe').count()).toBe(0)
})

test('a camera’s page can’t take the client’s place', async () => {
  const page = await enter()
  const body = `<button onclick="try { top.location = '/login' } finally { this.innerText = 'tried' }">play</button>`
  await page.route('http://localhost:8/*', (route) => route.fulfill({ contentType: 'text/html', body }))
  const list = { sscKind: '02', sscUrl: 'http://localhost:8/camera' }
  const frame = (await openScreen(page, `${cameras}/CameraDetails`, { list })).frameLocator('iframe')
  const refused = page.waitForEvent('pageerror')
  await frame.getByText('play').click()
  expect(String(await refused)).toContain('permission to navigate')
  await frame.getByText('tried').waitFor()
  expect(page.url()).toBe(`${address()}/`)
})

test('a camera’s page that forbids framing can be opened in the browser', async () => {
  const page = await enter()
  const forbidding = { contentType: 'text/html', body: 'live', headers: { 'x-frame-options': 'DENY' } }
  const list = { sscKind: '02', sscUrl: 'http://localhost:8/camera' }
  await page.context().route(list.sscUrl, (route) => route.fulfill(forbidding))
  await openScreen(page, `${cameras}/CameraDetails`, { list })
  const outside = await during(page.context().waitForEvent('page'), () => press(page, '用浏览器打开'))
  await outside.getByText('live').waitFor()
})

test('a stream that opens and sends no picture is given up, with another try', async () => {
  const page = await openClient()
  let tries = 0
  // A routed WebSocket needs this function, which `openClient` takes away.
  await page.addInitScript('URL.parse = (url, base) => new URL(url, base)')
  await page.routeWebSocket('**/silent', () => void tries++)
  await page.clock.install()
  await page.goto(`${address()}/static/h5player/HaikangVideo.html?ws://video.test/silent`)
  await vi.waitFor(() => expect(tries).toBe(1))
  await page.clock.fastForward(30_000)
  await page.getByText('没有收到视频画面，点击重试').click()
  await vi.waitFor(() => expect(tries).toBe(2))
})

test('the maker’s player is used where it stands beside the page, and gets the whole query', async () => {
  const page = await openClient()
  const body = `window.calls = []
    window.JSPlugin = function (settings) {
      calls.push(['new', settings.iCurrentSplit, settings.szBasePath])
      const noting = (name) => async (...given) => calls.push([name, ...given])
      return new Proxy({}, { get: (_, name) => (name === 'currentWindowIndex' ? 0 : noting(name)) })
    }`
  await page.route('**/h5player/player.js', (route) => route.fulfill({ contentType: 'text/javascript', body }))
  const stream = 'wss://video.test/live?a=1&b=%2F'
  await page.goto(`${address()}/static/h5player/HaikangVideo.html?${stream}`)
  await page.getByRole('button', { name: '整体全屏' }).click()
  expect(JSON.parse(await page.evaluate('JSON.stringify(calls.filter(([name]) => name !== "JS_Resize"))'))).toEqual([
    ['new', 1, './'],
    ['JS_SetWindowControlCallback', {}],
    ['JS_ArrangeWindow', 1],
    ['JS_Play', stream, { playURL: stream, mode: 0 }, 0],
    ['JS_FullScreenDisplay', true],
  ])
})

test('a change keeps the record’s id, creator and files, also after the project picker', async () => {
  const { directory, form } = projectPanorama
  const kept = { ppoCreateUid: '1005', ppoCreateUname: '张伟', ppoFile: 'sample-photos-kept' }
  const files = await filesOf(kept.ppoFile)
  const row = await sampleOf(projectPanorama, { ...kept, pId: 'former', pName: '原项目' })
  const page = await enter()
  await openScreen(page, `${directory}/edit`, { list: row })
  const entered = await fill(page, form!.edit!.fields!.slice(0, 1))
  await at(page, `${directory}/edit`)
  expect(await submitForm(page, projectPanorama)).toBe(row.ppoId)
  expect(entered.pName).not.toBe('原项目')
  expect(await storedRecord(projectPanorama, row.ppoId)).toMatchObject({ ...kept, ...entered })
  expect(files).not.toEqual([])
  expect(await filesOf(kept.ppoFile)).toEqual(files)
})
