/*
 * Drives a patrol from end to end: the code of a patrol point is pictured from its own screen,
 * read back by the scanner on the home screen, and turned into a report with two photos, whose
 * request and stored record are checked. The steps form one chain, and each relies on the screen
 * that the one before left open. A second test enters a number that isn't a patrol code.
 */
import { expect, test } from 'vitest'
import { patrolPage } from '@/areas/patrol/patrolPage'
import { at, enter, front, goBack, goHome, openFunction, press, said } from './drive'
import { photo } from '../demo/server/pictures'

test('a line’s code is scanned from the home screen, and the record stands under the line with its photos', async () => {
  const page = await enter()
  await openFunction(page, 'patrolPlan')
  await front(page).locator('article', { hasText: 'XG-87001' }).getByRole('button', { name: '详情' }).click()
  await front(page).locator('li', { hasText: '塔吊基础' }).getByRole('button', { name: '详情' }).click()
  await front(page).locator('article').first().waitFor()
  // The picture is taken of the code as the screen draws it, so the scan below also fails if the
  // drawn code can't be read.
  const buffer = await front(page).getByRole('img', { name: '巡检点二维码' }).screenshot()
  for (const path of ['patrolPlan/patrolPlanDetails', 'patrolPlan/index']) {
    await goBack(page)
    await at(page, `pageN/securityPatrol/${path}`)
  }
  await goBack(page)

  await press(page, '扫码')
  await page
    .locator('[role=dialog] input[type=file]')
    .setInputFiles({ name: 'code.png', mimeType: 'image/png', buffer })
  await front(page).getByText('1号塔吊').waitFor()
  await front(page).getByText('是', { exact: true }).click()
  await front(page).getByPlaceholder('请输入问题描述').fill('钢丝绳有断丝')
  // Pressed without photos first, so nothing but the message may come of it. The form keeps its
  // text for the second press.
  await press(page, '确认巡检')
  await front(page).getByText('巡检照片不能为空！').waitFor()

  await front(page).getByText('上传照片').click()
  const chooser = page.waitForEvent('filechooser')
  await press(page, '选择文件')
  await (
    await chooser
  ).setFiles([1, 2].map((view) => ({ name: `${view}.png`, mimeType: 'image/png', buffer: photo(view) })))
  await press(page, /^(完成|传完后返回)$/)
  await (await at(page, `${patrolPage.directory}/update`)).getByText('2.png').waitFor()
  // The wait begins before the press, or a quick request could be missed.
  const sent = page.waitForRequest('**/patrol/record/create')
  await press(page, '确认巡检')
  // `toEqual` also fails on an additional member. Time and file relation differ from run to run,
  // so only their form is checked.
  expect((await sent).postDataJSON()).toEqual({
    patrolPlanId: '87001',
    patrolLineId: '870012',
    patrolUserId: '1001',
    patrolUserName: '陈晓峰',
    createId: '1001',
    createName: '陈晓峰',
    patrolTime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/),
    fileRelationId: expect.stringMatching(/./),
    exceptionFlag: '1',
    problemDescription: '钢丝绳有断丝',
  })

  const record = front(page).locator('article', { hasText: '钢丝绳有断丝' }).first()
  expect(await record.textContent()).toContain('是否异常：是')
  await record.getByText('查看照片').click()
  // The photos were sent side by side, and the platform lists them in the order in which they arrived.
  for (const name of ['1.png', '2.png']) await front(page).getByAltText(name).waitFor()
  // The second photo is tapped, so that a preview which opens at the first one, with "1 / 2",
  // fails.
  await front(page)
    .getByAltText(/^[12]\.png$/)
    .last()
    .click()
  await page.locator('.van-image-preview', { hasText: '2 / 2' }).waitFor()
})

test('a code that is no patrol point’s is refused at once', async () => {
  const page = await enter()
  await goHome(page)
  await press(page, '扫码')
  await page.getByLabel('二维码内容').fill('6901234567892')
  await page.keyboard.press('Enter')
  await said(page, '这不是巡检点的二维码')
  await at(page, 'pages/Home/index')
})
