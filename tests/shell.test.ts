import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { address, openClient } from './app'
import {
  answerWith,
  at,
  during,
  enter,
  front,
  goBack,
  goHome,
  holdBack,
  loseAnswer,
  loseRequest,
  openFunction,
  popup,
  press,
  quiet,
  said,
  typeLogin,
} from './drive'

const card = (page: Page, router: string) => front(page).locator(`[data-router="${router}"]`)
const group = (page: Page, name: string) =>
  front(page).locator('.menu-group', { has: page.getByRole('heading', { name, exact: true }) })

test('the flat menu finds functions by name, and remembers those that are used', async () => {
  const page = await enter('leader')
  await goHome(page)
  const search = page.getByPlaceholder('搜索功能名称')
  const name = await card(page, 'DesignConcept').last().innerText()

  // From far down the menu, a search shows its hits from the first.
  const scroller = front(page).locator('.scroller')
  await scroller.evaluate((part) => part.scrollTo(0, part.scrollHeight))
  await search.fill('项目')
  await expect.poll(() => scroller.evaluate((part) => part.scrollTop)).toBe(0)

  await search.fill(name)
  await card(page, 'Task').first().waitFor({ state: 'detached' })
  // The tap is counted once the function is open.
  await during(page.waitForResponse(/selectUserTap/), () => openFunction(page, 'DesignConcept'))
  await front(page).locator('.van-nav-bar__title', { hasText: name }).waitFor()
  await quiet(page)
  await goBack(page)
  await search.fill('')
  await group(page, '常用功能').locator('[data-router="DesignConcept"]').waitFor()

  await press(page, '子系统')
  await page.getByRole('button', { name: '确定' }).click()
  await said(page, '选择子系统')
  const system = page.locator('.van-cell', { has: page.getByRole('radio') }).last()
  const title = await system.innerText()
  await system.click()
  await page.getByRole('button', { name: '确定' }).click()
  await front(page)
    .locator('.van-nav-bar__title', { hasText: `项目管理云平台 ${title}` })
    .waitFor()
  await card(page, 'TaskProcess').waitFor()
})

test('the functions used most keep their places, however late it is known that they have others', async () => {
  const page = await enter('leader')
  const used = (...routers: string[]) =>
    answerWith(
      page,
      '**/selectUserTap*',
      routers.map((routerCode, index) => ({ routerCode, tapTime: 9 - index })),
    )
  const places = () =>
    group(page, '常用功能')
      .locator('[data-router]')
      .evaluateAll((all: HTMLElement[]) => all.slice(2).map(({ dataset }) => dataset.router))

  await used('DesignConcept', 'ServiceContract', 'BankAccount')
  await goHome(page)
  await expect.poll(places).toEqual(['DesignConcept', 'ServiceContract', 'BankAccount'])

  await used('ContactList', 'ServiceContract', 'DesignConcept')
  const counted = await holdBack(page, '**/selectUserTap*')
  const openAndReturn = async () => {
    await card(page, 'ServiceContract').first().click()
    await front(page).locator('.van-nav-bar').waitFor()
    await goBack(page)
    await at(page, 'pages/Home/index')
  }
  await openAndReturn()
  counted()
  await quiet(page)
  expect(await places()).toEqual(['DesignConcept', 'ServiceContract', 'BankAccount'])
  await openAndReturn()
  expect(await places()).toEqual(['DesignConcept', 'ServiceContract', 'ContactList'])
})

test('the grouped menu has tabs, badges, and neither search nor scan', async () => {
  const page = await openClient()
  await answerWith(page, /GetConfigValuesByCodes\?codes=menu$/, { menu: '1' })
  await answerWith(page, '**/getUserToDoSummary*', { taskCount: 120, carbonCopyCount: 0 })
  await typeLogin(page, 'director')
  await front(page).getByText('工程管理子系统').waitFor()
  expect(await card(page, 'Task').innerText()).toContain('99+')
  expect(await card(page, 'CarbonCopy').innerText()).not.toMatch(/\d/)
  expect(await page.getByPlaceholder('搜索功能名称').count()).toBe(0)
  expect(await page.getByRole('button', { name: '扫码' }).count()).toBe(0)

  const office = front(page).locator('.menu-group', { has: page.locator('[data-router="Notice"]') })
  await office.getByRole('tab').nth(1).click()
  await card(page, 'KnowledgeBase').click()
  await front(page).locator('.van-nav-bar').waitFor()
  await goBack(page)
  await card(page, 'KnowledgeBase').waitFor()
  expect(await card(page, 'Notice').count()).toBe(0)
})

async function changePassword(page: Page, old: string, fresh: string, again = fresh) {
  await page.getByPlaceholder('原密码').fill(old)
  await page.getByPlaceholder('新密码(').fill(fresh)
  await page.getByPlaceholder('确认密码').fill(again)
  await press(page, '确定')
}

test('a first login leads to a new password, and the old one is forgotten', async () => {
  const page = await openClient()
  await typeLogin(page, 'newcomer')
  await page.getByText('首次登录或密码过期，请先修改密码，否则系统无法正常使用').waitFor()
  // Whoever doesn't know the old password can leave, also for good.
  await page.getByPlaceholder('原密码').focus()
  await press(page, '退出登录')
  await at(page, 'pages/Login/index')
  await page.reload()
  await press(page, '登录')

  await changePassword(page, 'Demo@2025', 'Demo2027', 'Demo2028')
  await said(page, '校验失败')
  for (const fault of ['原密码输入错误', '新密码需包含特殊字符!', '与新密码不一致!'])
    await page.getByText(fault).waitFor()

  await changePassword(page, 'Demo@2026', 'New#2026')
  await said(page, '密码修改成功')
  expect(await page.getByLabel('账号').inputValue()).toBe('newcomer')
  expect(await page.getByLabel('密码').inputValue()).toBe('')
  await typeLogin(page, 'newcomer', 'New#2026')
  await card(page, 'Task').first().waitFor()
})

test('after a lost answer a login tells whether the password was changed, at the latest at the next try', async () => {
  const page = await openClient()
  await typeLogin(page, 'zhangwei')
  await page.getByText('我的').click()
  await page.getByText('修改密码').click()
  await loseAnswer(page, '**/updateUesrPassword*', { times: 1 })
  await loseRequest(page, '**/loginNotCode', { times: 1 })
  await changePassword(page, 'Demo@2026', 'New#2026')
  await page.getByText('密码可能已经修改').waitFor()
  await press(popup(page), '留在此页')

  // The server refuses the old password now.
  await press(page, '确定')
  await said(page, '密码修改成功')
  await at(page, 'pages/Login/index')
  await typeLogin(page, 'zhangwei', 'New#2026')
  await at(page, 'pages/Home/index')
})

test('a server out of reach keeps the login open, and another code can be scanned', async () => {
  const page = await openClient()
  let calls = 0
  await page.route('http://localhost:1/**', (route) => route.abort(void (calls += 1) as undefined))
  await page.evaluate(() => {
    const kept = { url: 'http://localhost:1', uname: 'demo', token: 'old', loginstatus: true }
    for (const [key, value] of Object.entries(kept)) localStorage.setItem(`pm:${key}`, JSON.stringify(value))
  })
  await page.reload()
  await typeLogin(page, 'demo')
  await said(page, '无法连接服务器，请稍后重试')
  await page.waitForTimeout(2500)
  expect(calls).toBe(1)

  const bound = page.waitForRequest(/codes=companyName/)
  await press(page, '扫码')
  await page.getByLabel('二维码内容').fill(`demo#${address()}`)
  await page.getByRole('button', { name: '确定' }).click()
  expect((await bound).headers().token).toBe('')
})

test('an expired session is renewed in place, once for all calls, until its account is refused', async () => {
  const page = await openClient()
  await typeLogin(page, 'demo')
  await at(page, 'pages/Home/index')
  const logins: string[] = []
  page.on('request', (request) => void (request.url().endsWith('/loginNotCode') && logins.push(request.url())))
  const set = (key: string, value: unknown) =>
    page.evaluate(([key, text]) => localStorage.setItem(key!, text!), [`pm:${key}`, JSON.stringify(value)])

  await openFunction(page, 'DesignConcept')
  await page.locator('article').first().waitFor()
  await set('token', 'expired')
  await goBack(page)
  const token = () => page.evaluate(() => localStorage.getItem('pm:token'))
  await expect.poll(token).toMatch(/^"(?!expired)/)
  await quiet(page)
  expect(logins).toHaveLength(1)

  await set('token', 'expired')
  await set('uname', 'nobody')
  await card(page, 'DesignConcept').last().click()
  await said(page, '请重新登录')
  await page.getByRole('alertdialog').getByText('账号或密码错误').waitFor()
  // The login screen tries the stored account once more and says why it is refused.
  expect(logins).toHaveLength(3)
})

test('a screen that a lost network kept back comes whole', async () => {
  const page = await enter()
  await openFunction(page, 'DesignConcept')
  await front(page).locator('article').first().waitFor()
  await page.context().setOffline(true)
  await press(page, '新建')
  await page.getByText('页面加载失败').waitFor()
  await page.context().setOffline(false)
  await press(page, '重试')
  await front(page).getByText('新增方案设计').waitFor()
  // A style sheet that failed to load stays in the page without any rules.
  const rules = () => page.evaluate(() => [...document.styleSheets].map(({ cssRules }) => cssRules.length))
  await expect.poll(rules).not.toContain(0)
})
