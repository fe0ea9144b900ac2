import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { GanttPlan } from '@/areas/planning/GanttPlan'
import {
  ask,
  at,
  button,
  enter,
  fill,
  front,
  goBack,
  holdBack,
  loseAnswer,
  openFunction,
  openScreen,
  popup,
  press,
  quiet,
  said,
  search,
  sentTo,
  submitForm,
} from './drive'
import { complaints } from './drive/screens'

const answering = (page: Page, name: string, json: unknown) =>
  page.route(`**/${name}*`, (route) => route.fulfill({ json }), { times: 1 })
const cards = (page: Page) => front(page).locator('article')

async function openList() {
  const page = await enter()
  await openFunction(page, 'DesignConcept')
  await cards(page).first().waitFor()
  return page
}

test('a search shows its hits from the first, and a failed one no former rows', async () => {
  const page = await openList()
  const scroller = front(page).locator('.scroller')
  await scroller.evaluate((element) => element.scrollTo(0, 700))
  const answered = page.waitForResponse('**/getDesignConceptList')
  await search(front(page), '')
  await answered
  await expect.poll(() => scroller.evaluate((element) => element.scrollTop)).toBe(0)

  await answering(page, 'getDesignConceptList', { success: false, message: '查询失败' })
  await search(front(page), '')
  await button(page, '重试').waitFor()
  expect(await cards(page).count()).toBe(0)
  const again = page.waitForRequest('**/getDesignConceptList')
  await press(page, '重试')
  expect((await again).postDataJSON()).toMatchObject({ page: 1, pName: '' })
  await cards(page).first().waitFor()
})

test('a search without a hit names what it was for, also once the search bar is empty', async () => {
  const page = await openList()
  const bar = front(page).getByRole('searchbox')
  await search(front(page), '没有的项目')
  await front(page).getByText('没有找到“没有的项目”').waitFor()

  await bar.focus()
  await front(page).locator('.van-field__clear').tap()
  expect(await bar.inputValue()).toBe('')
  await bar.fill('别的')
  await front(page).getByText('没有找到“没有的项目”').waitFor()

  await answering(page, 'getDesignConceptList', { success: true, data: [] })
  await search(front(page), '')
  await front(page).getByText('暂无数据').waitFor()
})

test('the unit that an amount is typed in stands behind it, unless the label names it', async () => {
  const page = await enter()
  const shown = async (path: string, field: string) => {
    const form = await openScreen(page, path)
    return form.locator(`[data-field="${field}"]`).innerText()
  }
  expect(await shown('pageB/QS/ViolationPunishment/update', 'vpLd')).toMatch(/^违约金金额：\s*元$/)
  const plan = 'pageA/InvestmentControl/InvestmentControlmanageMl/update'
  expect(await shown(plan, 'icmInvestmentEstimation')).toBe('总投资估算(万元)：')
})

test("with the system's larger type a tick stays in its circle", async () => {
  const page = await enter()
  const form = await openScreen(page, 'pageM/EngineeringChange/ChangeFeeApply/update')
  const ticks = form.locator('.van-radio__icon--checked .van-icon')
  const circle = () => ticks.first().boundingBox()
  expect(await circle()).toMatchObject({ width: 20, height: 20 })
  // The larger type changes the text, but no length.
  await page.addStyleTag({ content: '.van-icon::before { font-size: 200% }' })
  expect(await circle()).toMatchObject({ width: 36, height: 36 })
})

test("the marks of the approval history are circles, also with the system's larger type", async () => {
  const page = await openList()
  await cards(page).first().click()
  await press(page, '审批流程')
  const mark = front(page).locator('.mark').first()
  const size = async () => {
    const { width, height } = (await mark.boundingBox())!
    expect(height).toBeCloseTo(width)
    return width
  }
  expect(await size()).toBe(28)
  await page.addStyleTag({ content: '.mark .van-icon::before { font-size: 200% }' })
  expect(await size()).toBeGreaterThan(28)
})

test('a list below a form that has sent something shows it, and keeps its place', async () => {
  const page = await enter()
  const directory = 'pageH/OA/WorkOrder'
  await openScreen(page, `${directory}/index`)
  const scroller = front(page).locator('.scroller')
  await scroller.evaluate((element) => element.scrollTo(0, element.scrollHeight))
  await expect.poll(() => cards(page).count()).toBe(20)
  const id = await cards(page).nth(14).getAttribute('data-id')
  const card = page.locator(`[data-path="${directory}/index"] article[data-id="${id}"]`)
  await card.scrollIntoViewIfNeeded()
  const before = await card.boundingBox()

  await ask('/api/demo/withdraw', { id })
  await openScreen(page, `${directory}/edit`, { entityID: id })
  await front(page).locator('[data-field="woTitle"] input').fill('改过的标题')
  await loseAnswer(page, '**/createOrUpdateOaWorkorder')
  await press(page, '保存')
  await front(page).getByText('修改可能已经保存').waitFor()
  await goBack(page)
  await press(popup(page), '离开')
  await card.getByText('改过的标题').waitFor()
  await button(card, '编辑').waitFor()
  expect((await card.boundingBox())!.y).toBe(before!.y)
})

test.each([null, {}])('the answer %j is no record', async (data) => {
  const page = await openList()
  await answering(page, 'getDesignConceptBy', { success: true, statusCode: 200, data })
  await answering(page, 'getApproveList', { success: true, statusCode: 200, data: [{}] })
  await cards(page).first().click()
  await front(page).getByText('记录不存在或已被删除').waitFor()
  expect(await button(page, /审批/).count()).toBe(0)
  await press(page, '重试')
  await front(page).getByText('项目名称').waitFor()
})

test('a deleted project is only said to be gone', async () => {
  const page = await enter()
  await answering(page, 'getProjectByPid', { success: true, statusCode: 200, data: null })
  const screen = await openScreen(page, 'pageH/previous/Project/ProjectDetails', { entityID: 'gone' })
  await screen.getByText('记录不存在或已被删除').waitFor()
  expect(await complaints(page)).toEqual([])
})

test('a list whose first page came while it was covered fills a tall screen when the user returns', async () => {
  const page = await enter()
  await page.setViewportSize({ width: 800, height: 2600 })
  const release = await holdBack(page, '**/getDesignConceptList')
  await openFunction(page, 'DesignConcept')
  await press(page, '新建')
  await at(page, 'pageF/Design/DesignConcept/update')
  const answered = page.waitForResponse('**/getDesignConceptList')
  release()
  await answered
  await quiet(page)
  await goBack(page)
  await cards(page).nth(10).waitFor()
})

test('a failed file lookup is said and tried again; the history needs no status code', async () => {
  const page = await openList()
  await answering(page, 'getFileByFileRelationIds', { success: false, message: '文件服务不可用' })
  await answering(page, 'getApproveList', { success: true, data: [{}] })
  // The newest records may be other tests'; the samples below them have files.
  await cards(page).last().click()
  await front(page).getByText('附件加载失败').waitFor()
  await button(page, '审批流程').waitFor()
  await press(page, '重试')
  await page.getByRole('button', { name: /^附件/ }).waitFor()
  expect(await front(page).getByRole('alert').count()).toBe(0)
})

test('an entry that is half typed is neither dropped nor saved: it comes up again until it is added or given up', async () => {
  const page = await enter()
  const { directory, form } = GanttPlan
  await openScreen(page, `${directory}/update`)
  const entry = popup(page).locator('[data-field="taskText"] input')
  await front(page).locator('[data-field="ganttTasks"] button').click()
  await entry.fill('打桩')
  await press(popup(page), '关闭')
  // The project is chosen on a screen of its own, which opens a new copy of the form.
  await fill(page, form!.fields, { ganttTasks: null })
  for (const button of ['关闭', '取消']) {
    await entry.waitFor({ state: 'hidden' })
    await press(page, '保存')
    await said(page, '有一条还没有添加')
    expect(await entry.inputValue()).toBe('打桩')
    await press(popup(page), button)
  }
  const saved = sentTo(page, form!.save.path)
  await submitForm(page, GanttPlan, '保存')
  expect(saved).toEqual([expect.objectContaining({ ganttTasks: [] })])
})
