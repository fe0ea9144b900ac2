/*
 * Drives the client through uploading, listing, downloading and previewing attachments, with
 * answers of the server held back so that the moments in between can be tested. The upload test
 * begins with a new form; the others open the last record of the DesignConcept list, whose
 * attachment ball leads to the preview screen. Waits for events and held answers are set up before
 * the press that causes them, because an event that fires before anyone listens is missed.
 */
import { expect, test } from 'vitest'
import { openClient } from './app'
import { at, enter, front, goBack, holdBack, openFunction, popup, press, said, typeLogin } from './drive'

/**
 * Buffer.alloc repeats the name until 50,000 bytes are full, so files with different names also
 * differ in content.
 */
const file = (name: string) => ({ name, mimeType: 'application/pdf', buffer: Buffer.alloc(50_000, name) })

test('a form gets every file of an upload', async () => {
  const page = await enter()
  await openFunction(page, 'DesignConcept')
  await press(page, '新建')

  // "完成" is pressed while files are still on their way: the screen closes with the last of them.
  const release = await holdBack(page, '**/uploadFile')
  await page.getByText('上传附件', { exact: true }).click()
  const chooser = page.waitForEvent('filechooser')
  await press(page, '选择文件')
  await (await chooser).setFiles(['a.pdf', 'b.pdf', 'c.pdf', 'd.pdf'].map(file))
  await press(page, /传完后返回/)
  release()
  // The locator is bound to the form's screen, because the upload screen may show the same names.
  // It is looked up anew at each use, so the check at the end of the test reads the current list.
  const names = page.locator('[data-path$="DesignConcept/update"]').getByText(/^[a-d]\.pdf$/)
  await names.first().waitFor()
  expect(await names.allTextContents()).toEqual(['a.pdf', 'b.pdf', 'c.pdf', 'd.pdf'])

  // Whoever leaves an upload keeps them, even if it ends while the question stands.
  const arrive = await holdBack(page, '**/uploadFile')
  await page.getByText('上传附件', { exact: true }).click()
  const uploads = await at(page, 'pageJ/Upload/index')
  await uploads.locator('input[type=file]').last().setInputFiles(file('e.pdf'))
  await goBack(page)
  await popup(page).getByText('还有 1 个文件没有传完').waitFor()
  arrive()
  await uploads.getByText('成功').waitFor()
  await press(popup(page), '离开')
  await uploads.waitFor({ state: 'detached' })
  expect(await names.allTextContents()).toEqual(['a.pdf', 'b.pdf', 'c.pdf', 'd.pdf'])
})

test('the attachment ball opens the files of the record beneath it', async () => {
  const page = await enter()
  await openFunction(page, 'DesignConcept')
  // The newest records may be other tests'; the samples below them have files.
  await page.locator('article').last().click()
  const ball = page.getByRole('button', { name: /^附件/ })
  // Keeps only the digits of the label: “附件3” gives 3, and a label without digits gives 0.
  const count = Number((await ball.textContent())!.replace(/\D/g, ''))
  await ball.click()
  const list = page.locator('[data-path="pageJ/FilePreview/index"]')
  await list.getByText('表单附件').waitFor()
  expect(await list.getByRole('button', { name: '预览' }).count()).toBe(count)
})

test('a file is saved after the session has expired, and a preview that never comes is left with its screen', async () => {
  const page = await openClient({ calm: true })
  await typeLogin(page, 'demo')
  await at(page, 'pages/Home/index')
  await openFunction(page, 'DesignConcept')
  await page.locator('article').last().click()
  await page.getByRole('button', { name: /^附件/ }).click()
  await at(page, 'pageJ/FilePreview/index')

  // The token is stored as JSON, hence the quotes within the string. It is replaced only once the
  // preview screen is open, so that the download is what meets it.
  await page.evaluate(() => localStorage.setItem('pm:token', '"expired"'))
  const saved = page.waitForEvent('download')
  await press(page, '下载')
  await saved
  await said(page, '下载成功')

  // The function that would release the answer is dropped, so the notice can disappear only
  // because its screen is left.
  await holdBack(page, '**/fileServer/file/**')
  await press(page, '预览')
  const waiting = page.getByText('加载中...')
  await waiting.waitFor()
  await goBack(page)
  await waiting.waitFor({ state: 'hidden' })
})

test('in Safari the press opens a tab, which shows the document or closes with the wait for it', async () => {
  const page = await enter()
  // The override doesn't survive a reload and counts only for code that reads the vendor after
  // this line.
  await page.evaluate(() => Object.defineProperty(navigator, 'vendor', { value: 'Apple Computer, Inc.' }))
  // Passes on the server's own list with the endings changed: `plan.pdf"` becomes `plan.txt"`. The
  // quote in the pattern limits this to the end of a JSON string.
  await page.route('**/getFileByFileRelationIds', async (route) => {
    const files = await (await route.fetch()).text()
    await route.fulfill({ body: files.replace(/\.(pdf|png|jpg)"/g, '.txt"') })
  })
  await openFunction(page, 'DesignConcept')
  await page.locator('article').last().click()
  await page.getByRole('button', { name: /^附件/ }).click()
  await at(page, 'pageJ/FilePreview/index')

  const files = '**/fileServer/file/**'
  // Returns the tab while it still shows the loading notice, together with the function that lets
  // the answer through. Playwright asks the newest matching route first, so each call's answer
  // replaces that of the call before.
  async function preview(answer: 'shown' | 'refused') {
    await page.route(files, (route) => route.fulfill(answer === 'shown' ? { body: '会议内容' } : { status: 404 }))
    const release = await holdBack(page, files)
    const tab = page.waitForEvent('popup')
    await press(page, '预览')
    await (await tab).getByText('加载中...').waitFor()
    return { tab: await tab, release }
  }
  const shown = await preview('shown')
  shown.release()
  await shown.tab.getByText('会议内容').waitFor()

  const refused = await preview('refused')
  const closed = refused.tab.waitForEvent('close')
  refused.release()
  await closed
  await said(page, '文件下载失败')

  const left = await preview('shown')
  // This answer is never released, so the notice in the page has to end because of the closed tab.
  await left.tab.close()
  await page.getByText('加载中...').waitFor({ state: 'hidden' })
})

test.each([
  { width: 390, height: 844, type: 14 },
  { width: 320, height: 568, type: 28 },
])(
  'at $width pixels the ball holds its word, and the details can be scrolled clear of it',
  async ({ type, ...size }) => {
    const page = await enter()
    await page.setViewportSize(size)
    await page.addStyleTag({ content: `.ball { font-size: ${type}px !important }` })
    await openFunction(page, 'DesignConcept')
    await page.locator('article').last().click()
    const ball = page.getByRole('button', { name: /^附件/ })
    const word = (await ball.locator('span').boundingBox())!
    // Treats the ball as a circle: a word of 40 by 30 pixels has a diagonal of 50 and needs that
    // diameter. One pixel is allowed for rounding.
    await expect
      .poll(async () => (await ball.boundingBox())!.width + 1)
      .toBeGreaterThan(Math.hypot(word.width, word.height))

    // Tells how far the last detail reaches below the top of the ball. A detail that ends at 720
    // and a ball that starts at 730 give -10, which is clear. Each poll scrolls to the end again,
    // as the content may have grown.
    const overlap = async () => {
      await front(page)
        .locator('.scroller')
        .evaluate((scroller) => scroller.scrollTo(0, scroller.scrollHeight))
      const last = (await front(page).locator('dd').last().boundingBox())!
      return last.y + last.height - (await ball.boundingBox())!.y
    }
    await expect.poll(overlap).toBeLessThanOrEqual(0)
  },
)
