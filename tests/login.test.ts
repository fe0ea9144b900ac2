import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { DesignConcept } from '@/areas/design/DesignConcept'
import { address, openClient } from './app'
import { at, during, fill, front, openFunction, popup, press, quiet, refuse, said, typeLogin } from './drive'
import { bePatient } from './patience'

async function scanCode(page: Page, code: string) {
  await press(page, '扫码')
  await page.getByLabel('二维码内容').fill(code)
  await page.keyboard.press('Enter')
}

test('a typed login code binds the client, and only the right password opens it', async () => {
  const page = await openClient({ bound: false })
  const refusal = page.getByRole('alertdialog')
  async function isTold(text: string) {
    await refusal.getByText(text).waitFor()
    await refusal.locator('.van-popup__close-icon').click()
    await refusal.waitFor({ state: 'hidden' })
  }

  await page.getByPlaceholder('请输入账号').fill('demo')
  await page.getByPlaceholder('请输入密码').fill('demo')
  await press(page, '登录')
  await isTold('请先扫码')

  await scanCode(page, `demo#${address()}`)
  await page.getByText('江城城市建设投资集团有限公司').waitFor()
  await scanCode(page, 'https://shop.example.com/#/item/7')
  await isTold('无效二维码')
  await press(page, '登录')
  await isTold('账号或密码错误')

  const logins: string[] = []
  page.on('request', (request) => request.url().endsWith('/loginNotCode') && logins.push(request.url()))
  await page.getByPlaceholder('请输入密码').fill('Demo@2026')
  for (const key of ['Enter', 'Enter']) await page.keyboard.press(key)
  await page.locator('[data-router="DesignConcept"]').first().waitFor()
  expect(logins).toHaveLength(1)
  expect(await page.evaluate(() => localStorage.getItem('pm:upwd'))).not.toContain('Demo@2026')
})

test('a press whose code can’t be loaded says so, and works once the network is back', async () => {
  const page = await openClient()
  await page.context().setOffline(true)
  await press(page, '扫码')
  await said(page, '扫码失败，请检查网络后重试')
  await typeLogin(page, 'demo')
  await said(page, '密码加密失败，请检查网络后重试')
  await page.context().setOffline(false)
  await press(page, '登录')
  await at(page, 'pages/Home/index')
})

test('the stored password is sent, but neither shown nor given to another server', async () => {
  const page = await openClient()
  await typeLogin(page, 'demo')
  await at(page, 'pages/Home/index')
  await page.reload()
  await at(page, 'pages/Home/index')

  // The automatic login is refused, and then the code of a stranger's server is scanned.
  await refuse(page, '**/loginNotCode', '账号已停用', { times: 1 })
  await page.reload()
  await page.getByRole('alertdialog').getByText('账号已停用').waitFor()
  await page.getByRole('alertdialog').locator('.van-popup__close-icon').click()
  const password = page.getByLabel('密码')
  await press(page, '显示')
  expect(await password.inputValue()).toBe('')
  // Typing gives it up, even if nothing is left in the field.
  await password.fill('D')
  await password.fill('')
  await press(page, '登录')
  await said(page, '密码不能为空')

  const stranger: string[] = []
  await page.route('http://stranger/**', (route) => {
    stranger.push(new URL(route.request().url()).pathname.split('/').at(-1)!)
    return route.fulfill({ json: { success: false, message: '访问令牌为空' } })
  })
  await scanCode(page, 'x#http://stranger')
  await expect.poll(() => stranger).toEqual(['GetConfigValuesByCodes'])
  await page.reload()
  await front(page).getByText('x', { exact: true }).waitFor()
  await press(page, '登录')
  await said(page, '密码不能为空')
  await scanCode(page, `demo#${address()}`)
  await press(page, '登录')
  await at(page, 'pages/Home/index')
  expect(stranger).toEqual(['GetConfigValuesByCodes'])
})

test('a window whose account another one has logged out says so, and sends nothing until it is logged in again', async () => {
  const page = await openClient()
  await typeLogin(page, 'demo')
  await at(page, 'pages/Home/index')
  // The home screen sends its count half a second after the tap.
  await during(page.waitForResponse(/userTap/), () => openFunction(page, 'DesignConcept'))
  await press(page, '新建')
  await fill(page, DesignConcept.form!.fields.slice(0, 2), { dcName: '不是同事的' })
  await quiet(page)
  const sent: string[] = []
  page.on('request', (request) => request.headers().token && sent.push(request.url()))

  const other = await page.context().newPage()
  await bePatient(other)
  await other.goto(address())
  const logOut = async () => {
    await other.locator('.van-tabbar').getByText('我的').click()
    await press(other, '退出登录')
  }
  const notice = popup(page).getByText('陈晓峰已在其他窗口退出登录')
  await logOut()
  await notice.waitFor()
  await typeLogin(other, 'demo')
  await notice.waitFor({ state: 'hidden' })
  await logOut()
  await typeLogin(other, 'leader')
  await at(other, 'pages/Home/index')

  await notice.waitFor()
  // As the Enter key would, or a window that has slept and doesn't know yet.
  await front(page)
    .getByText('保存', { exact: true })
    .evaluate((button: HTMLElement) => button.click())
  await press(popup(page), '重新登录')
  await at(page, 'pages/Login/index')
  await quiet(page)
  expect(sent).toEqual([])

  expect(await page.getByLabel('账号').inputValue()).toBe('demo')
  await page.getByLabel('密码').fill('Demo@2026')
  await press(page, '登录')
  const form = await at(page, `${DesignConcept.directory}/update`)
  expect(await form.locator('[data-field=dcName] input').inputValue()).toBe('不是同事的')
  await popup(other).getByText('李建国已在其他窗口退出登录').waitFor()
})
