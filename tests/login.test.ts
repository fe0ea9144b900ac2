import { expect, test } from 'vitest'
import { address, openClient } from './app'
import { press } from './drive'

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

  await press(page, '扫码')
  await page.getByLabel('二维码内容').fill(`demo#${address()}`)
  await page.keyboard.press('Enter')
  await page.getByText('江城城市建设投资集团有限公司').waitFor()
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
