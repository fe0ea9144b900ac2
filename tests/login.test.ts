import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { address, openClient } from './app'
import { at, front, press, refuse, typeLogin } from './drive'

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
  await page.getByText('密码不能为空').waitFor()

  const stranger: string[] = []
  await page.route('http://stranger/**', (route) => {
    stranger.push(new URL(route.request().url()).pathname.split('/').at(-1)!)
    return route.fulfill({ json: { success: false, message: '访问令牌为空' } })
  })
  await scanCode(page, 'x#http://stranger')
  await expect.poll(() => stranger).toEqual(['GetConfigValuesByCodes'])
  await page.reload()
  await front(page).getByText('x', { exact: true }).waitFor()
  await page.waitForTimeout(1500)
  await press(page, '登录')
  await page.getByText('密码不能为空').waitFor()
  expect(stranger).toEqual(['GetConfigValuesByCodes'])

  await scanCode(page, `demo#${address()}`)
  await press(page, '登录')
  await at(page, 'pages/Home/index')
})
