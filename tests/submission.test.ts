import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import {
  answerWith,
  at,
  enter,
  front,
  goBack,
  holdBack,
  loseAnswer,
  loseRequest,
  openFunction,
  openScreen,
  popup,
  press,
  quiet,
  refuse,
  restart,
  said,
  sentTo,
  typeLogin,
} from './drive'

const directory = 'pageF/Design/DesignConcept'

/** Begins a new record with this name and a project. The project's picker has opened a second copy of the form. */
async function begin(page: Page, name: string): Promise<Locator> {
  await openFunction(page, 'DesignConcept')
  await press(page, '新建')
  const field = front(page).locator('[data-field="dcName"] input')
  await field.fill(name)
  await press(page, /选择项目/)
  await press(page, '选择')
  await at(page, `${directory}/update`)
  return field
}

test('a record is filed once, whatever happens on its way', async () => {
  const page = await enter('demo', { calm: false })
  const saved = sentTo(page, '/createOrUpdateDesignConcept')

  const name = await begin(page, '甲 & 乙 100%')

  await page.context().setOffline(true)
  await press(page, '保存')
  await said(page, '无法连接服务器')
  await page.context().setOffline(false)
  expect(await name.inputValue()).toBe('甲 & 乙 100%')

  // The record will be saved, but the start of its flow will be refused.
  await press(page, '提交')
  await at(page, `${directory}/submit`)
  await refuse(page, '**/submitFlow', '流程引擎忙', { times: 1 })
  saved.length = 0
  await press(page, '确认')
  // Nobody knows whether the unanswered save arrived.
  await popup(page).getByText('可能已经保存').waitFor()
  expect(saved).toEqual([])
  await press(popup(page), '再次发送')
  await said(page, '流程引擎忙')

  // Nobody knows either whether an unanswered submission has begun the flow.
  await loseRequest(page, '**/submitFlow', { times: 1 })
  await press(page, '确认')
  await said(page, '无法连接服务器')
  const release = await holdBack(page, '**/submitFlow')
  await press(page, '确认')
  await popup(page).getByText('流程可能已经发起').waitFor()
  await press(popup(page), '再次发送')
  await page.locator('.van-dialog').waitFor({ state: 'hidden' })
  await page.goBack()
  await at(page, `${directory}/submit`)
  release()
  await at(page, `${directory}/index`)
  expect(saved).toEqual([expect.not.objectContaining({ dcId: expect.anything() })])
  await expect.poll(() => front(page).getByText('甲 & 乙 100%').count()).toBe(1)
})

test('a form takes no input while it is sent, and says what became of its record to whoever leaves it', async () => {
  const page = await enter()
  const name = await begin(page, '答复丢失')

  await loseAnswer(page, '**/createOrUpdateDesignConcept', { times: 1 })
  const release = await holdBack(page, '**/createOrUpdateDesignConcept')
  await press(page, '保存')
  await goBack(page)
  await said(page, '正在提交')
  const { x, y } = (await name.boundingBox())!
  await page.mouse.click(x + 20, y + 10)
  await page.keyboard.type('了')
  release()
  await front(page).getByText('可能已经保存').waitFor()
  expect(await name.inputValue()).toBe('答复丢失')

  await goBack(page)
  await popup(page).getByText('可能已经保存').waitFor()
  await press(popup(page), '离开')
  // The form's earlier copy, which had no project yet, is left too.
  await at(page, `${directory}/index`)
  await front(page).getByText('答复丢失').waitFor()
})

test('a form that ends with the app comes back after the login with all that was entered, and is filed once', async () => {
  let page = await enter()
  await begin(page, '拍照时中断')
  const form = front(page)
  const project = await form.locator('[data-field="pName"] .press span').innerText()
  await form.locator('[data-kind="files"] button').click()
  const file = { name: '现场.png', mimeType: 'image/png', buffer: Buffer.from('photo') }
  await page.locator('input[type=file]').first().setInputFiles(file)
  await quiet(page)

  page = await restart(page)
  await typeLogin(page, 'demo')
  await at(page, `${directory}/update`)
  await front(page).getByText('现场.png').waitFor()
  await front(page).getByText(project).waitFor()
  // The save arrives, but the app doesn't live to hear of it.
  const arrived = new Promise<void>((resolve) =>
    page.route('**/createOrUpdateDesignConcept', (route) => void route.fetch().then(() => resolve())),
  )
  await press(page, '保存')
  await arrived

  page = await restart(page)
  const saved = sentTo(page, '/createOrUpdateDesignConcept')
  await at(page, `${directory}/update`)
  await said(page, '请核对附件是否齐全')
  await press(page, '提交')
  await at(page, `${directory}/submit`)
  await front(page).getByPlaceholder('请输入办理意见').fill('请审核')
  await press(page, /选择人员/)
  await popup(page).getByText('周强').click()
  await goBack(page)
  await press(page, '提交')
  await front(page).getByText('周强').waitFor()
  const submitted = sentTo(page, '/submitFlow')
  await press(page, '确认')
  await at(page, `${directory}/index`)
  await front(page).getByText('拍照时中断').first().waitFor()
  expect(saved).toEqual([])
  expect(submitted).toMatchObject([{ explain: '请审核', nextuser: [{ userid: '1008' }] }])
})

test('a form whose save found no session comes back after the login as one that was not saved', async () => {
  const page = await enter()
  // The home screen sends its count half a second after the tap.
  const counted = page.waitForResponse(/userTap/)
  const name = await begin(page, '令牌过期')
  await counted
  await quiet(page)
  await page.evaluate(() => localStorage.setItem('pm:token', '"expired"'))
  await press(page, '保存')
  await at(page, 'pages/Login/index')
  await typeLogin(page, 'demo')
  await at(page, `${directory}/update`)
  expect(await name.inputValue()).toBe('令牌过期')
  expect(await front(page).getByText('可能已经保存').count()).toBe(0)
  const saved = sentTo(page, '/createOrUpdateDesignConcept')
  await press(page, '保存')
  await at(page, `${directory}/index`)
  expect(saved).toHaveLength(1)
})

test('a phone keeps what its web view has not written to the disk when the app ends', async () => {
  let page = await enter()
  await page.context().addInitScript(() => Object.assign(window, { Capacitor: { isNativePlatform: () => true } }))
  await page.reload()
  await typeLogin(page, 'demo')
  await at(page, 'pages/Home/index')
  await openFunction(page, 'DesignConcept')
  const onDisk = await page.evaluate(() => ({ ...localStorage }))
  await press(page, '新建')
  const name = '[data-field="dcName"] input'
  await front(page).locator(name).fill('拍照时中断')
  page = await restart(page, onDisk)
  await at(page, `${directory}/update`)
  expect(await front(page).locator(name).inputValue()).toBe('拍照时中断')
})

test('whoever leaves an untouched form before its press has been sent is told', async () => {
  const page = await enter()
  await openFunction(page, 'WorkOrder')
  await press(page, '编辑')
  await at(page, 'pageH/OA/WorkOrder/edit')
  await quiet(page)
  await holdBack(page, '**/getOaWorkorderById*')
  await press(page, '保存')
  await goBack(page)
  await popup(page).getByText('还没有保存').waitFor()
  await press(popup(page), '离开')
  await at(page, 'pageH/OA/WorkOrder/index')
})

test('after a choice on a picker screen the field stands where it stood', async () => {
  const page = await enter()
  const form = 'pageK/SectionManage/SecExpert/update'
  await openScreen(page, form)
  const field = front(page).locator('[data-field="exWorkUnit"]')
  await field.scrollIntoViewIfNeeded()
  const before = await field.boundingBox()
  await field.getByRole('button').click()
  await at(page, 'pageK/SectionManage/SecExpert/user')
  await press(page, '选择')
  await at(page, form)
  await expect.poll(() => field.boundingBox()).toEqual(before)
})

test('a form warns before a reload, says what failed, and reaches a far day', async () => {
  const page = await enter('demo', { calm: false })
  await refuse(page, '**/getDictionaryTreeByCodes', '字典服务忙')
  await openFunction(page, 'PreProApproval')
  await press(page, '新建')
  const field = (name: string) => page.locator(`[data-field="${name}"]:visible`)
  const reloads = () => page.evaluate(() => dispatchEvent(new Event('beforeunload', { cancelable: true })))

  const money = field('fsMoney').locator('input')
  for (const [name, left] of [
    ['关闭', '500'],
    ['取消', ''],
  ] as const) {
    await money.waitFor({ state: 'hidden' })
    await field('proFundingSources').getByText('添加').click()
    await money.fill('500')
    await press(popup(page), name)
    await money.waitFor({ state: 'hidden' })
    expect(await reloads(), 'a half-typed entry counts as input').toBe(left === '')
    await field('proFundingSources').getByText('添加').click()
    expect(await money.inputValue()).toBe(left)
    await press(popup(page), '关闭')
  }

  await field('paType').getByRole('button').click()
  await page.locator('.van-popup .content').getByText('字典服务忙').waitFor()
  expect(await reloads()).toBe(true)
  await page.unroute('**/getDictionaryTreeByCodes')
  await press(popup(page), '重试')
  await page.getByRole('option').first().click()
  expect(await reloads()).toBe(false)

  await field('paPlanStart').getByRole('button').click()
  await page.getByLabel('年份').selectOption('1958')
  await page.locator('.van-calendar__day', { hasText: /^15/ }).click()
  await field('paPlanStart')
    .getByText(/^1958-\d\d-15$/)
    .waitFor()
})

test('a refused list of handlers is said, and can be asked for again', async () => {
  const page = await enter('demo', { calm: false })
  await begin(page, '方案')
  const open = { datasstus: 'next', Array: [{ nodeid: 'n', nodename: '审核', userlist: [] }] }
  await answerWith(page, '**/getNextActivities', open)
  await refuse(page, '**/GetUserList', '无权查看人员')
  await press(page, '提交')
  await press(page, /选择人员/)
  await page.locator('.van-popup .content').getByText('无权查看人员').waitFor()
  await page.unroute('**/GetUserList')
  await press(popup(page), '重试')
  await page.locator('.choice').first().waitFor()
})
