/*
 * Follows a plan from its approval through two progress reports to the figures on its project's
 * board, and checks the way through the boards, the period of the warning charts, and approvals of
 * records that lack their usual parts. The screens are driven in the browser, while `ask` calls
 * the functions of the api directly to set up a record or read a figure. The tests run side by
 * side, so each enters on its own.
 */
import dayjs from 'dayjs'
import { expect, test, vi } from 'vitest'
import { PeInfoCollect } from '@/areas/evaluation/PeInfoCollect'
import { createOrUpdateGanttTasksProcess, statisticsPlanTotalBypId } from '@/areas/planning/api'
import { GanttPlan } from '@/areas/planning/GanttPlan'
import { GanttTasksProcess } from '@/areas/planning/GanttTasksProcess'
import {
  actAs,
  answerWith,
  approve,
  ask,
  at,
  button,
  callTo,
  during,
  enter,
  expectSound,
  fileRecord,
  fill,
  front,
  goBack,
  openScreen,
  openTask,
  press,
  said,
  sampleOf,
  search,
  startFlow,
  storedRecord,
  submitForm,
  toApproval,
} from './drive'

test.concurrent("a task's owner reports on an approved plan, and boards and warnings count it", async () => {
  const page = await enter()
  // The form takes days of the month. On the 17th the task runs from '1' to '17', so its last day
  // is the day of the test.
  const today = String(dayjs().date())
  const task = { taskText: '支座更换', taskUname: '陈晓峰', taskStartDate: '1', taskEndDate: today }
  const typed = { pName: '江城大桥', planName: '支座专项计划', fileRelationId: null, ...task }
  const { id } = await fileRecord(page, GanttPlan, { typed })
  const { pId, pName } = await storedRecord(GanttPlan, id)
  // Other plans may count in the same project, so the board is compared with these figures at the
  // end, and not with fixed numbers.
  const before = await ask(statisticsPlanTotalBypId, { pId })
  await approve(page, id)

  // On its last day a task is due, but not yet overdue.
  const warnings = await openScreen(page, 'pageE/Plan/PlanWarn/index')
  await search(warnings, pName)
  await warnings.locator('article', { hasText: /支座更换.*临期/ }).waitFor()

  const openPlan = async (account: string) => {
    await actAs(page, account)
    return openScreen(page, 'pageE/Plan/PlanFeedback/PlanFeedbackDetails', { entityID: id })
  }
  const foreign = await openPlan('leader')
  // `count()` doesn't wait. Only once this button is there does a count of zero show that the
  // other one is withheld.
  await button(foreign, '详情').waitFor()
  expect(await button(foreign, '填报').count()).toBe(0)
  await press(await openPlan('demo'), '填报')

  // Opens a new report and fills it in, but leaves it unsaved. The form shows the progress
  // reported so far, '0%' at first and '40%' later. Waiting for it makes sure that the form has
  // loaded before it is filled.
  async function report(gtpRate: string, earlier: string) {
    await press(await at(page, 'pageE/Plan/PlanFeedback/fillDetails'), '新增')
    const form = await at(page, 'pageE/Plan/PlanFeedback/update')
    await form.getByText(earlier, { exact: true }).waitFor()
    await fill(page, GanttTasksProcess.form!.fields, { gtpDate: today, gtpRate, fileRelationId: null })
    return form
  }
  // A rate of 100.5 is refused on saving. The form stays open, so the same report can go on with
  // 40.
  const form = await report('100.5', '0%')
  await press(form, '保存')
  await form.getByText('请输入正确的比例').waitFor()
  await form.getByPlaceholder('请输入数字').fill('40')
  await submitForm(page, GanttTasksProcess, '保存')
  await front(page).locator('article', { hasText: '40%' }).waitFor()

  await goBack(page)
  await front(page)
    .locator('article', { hasText: /完成进度\(%\)：\s*40/ })
    .waitFor()
  await press(page, '填报')
  await report('60', '40%')
  // The first report was only saved. This one is also handed in, and its id leads to the task of
  // the handler.
  const reportId = await submitForm(page, GanttTasksProcess)
  await at(page, 'pageE/Plan/PlanFeedback/index')

  // The handler's task names the report, and shows it above its plan.
  await openTask(page, reportId)
  await front(page).getByText('支座专项计划').first().waitFor()
  // The pattern also checks the order on the screen: the task, its rate, then the plan.
  expect(await front(page).textContent()).toMatch(/支座更换.*60%.*支座专项计划/)
  await approve(page, reportId)

  const board = await openScreen(page, 'pageE/Plan/PlanBoardProject/PlanBoardProjectDetails', { entityID: pId })
  // The approved report must raise the first figure by one, say from 4 to 5, and leave the second
  // as it was.
  const tile = (label: string) => board.locator('li', { hasText: label }).locator('strong').textContent().then(Number)
  // The board reads its figures once more after a write.
  await vi.waitFor(async () =>
    expect([await tile('按期完成'), await tile('到期前30日历日内')]).toEqual([before.healths + 1, before.fastOverdue]),
  )
  await expectSound(page)
})

test.concurrent('both boards lead to a project, and from there to another', async () => {
  const page = await enter()
  const board = await openScreen(page, 'pageE/Plan/PlanBoard/index')
  await expectSound(page)
  await board.locator('td button').first().click()
  const milestones = await at(page, 'pageE/Plan/PlanBoard/PlanBoardDetails')
  await milestones.getByText('主体结构').waitFor()
  // The choice leads back to the same board, which then shows the plan of the other project.
  await press(milestones, '切换项目')
  await button(
    (await at(page, 'pageE/Plan/PlanBoard/xiangmu')).locator('article', { hasText: '东湖路' }),
    '选择',
  ).click()
  await milestones.getByText('东湖路改造工程总控计划').waitFor()

  // The screen asks for its list while it opens, so the wait has to begin before that.
  const asked = page.waitForRequest(callTo('/getProjectStreamlineList'))
  const projects = await openScreen(page, 'pageE/Plan/PlanBoardProject/index', { name: '看板' })
  expect((await asked).postDataJSON()).toEqual({ page: 1, size: 10, pParentId: '0' })
  await search(projects, '滨江新城')
  await projects.getByText('滨江新城综合开发项目').click()
  await press(await at(page, 'pageE/Plan/PlanBoardProject/nextpage'), '选择')
  await (
    await at(page, 'pageE/Plan/PlanBoardProject/PlanBoardProjectDetails')
  )
    .getByText('单项目进度看板详情')
    .waitFor()
  await expectSound(page)
})

const year = dayjs().year()
const firstPage = { departments: null, pName: '', rwContent: '', page: 1, size: 10 }

// Each row gives the screen, its endpoint, the names of the two dates and whatever else is sent.
// The dates are named differently, `startTime` here and `startdata` there, and `toEqual` insists
// on the exact spelling.
test.concurrent.each([
  ['RiskWarnAnnualQuery', 'getRiskWarnAnnualQueryCount', 'startTime', 'endTime', {}],
  ['KeyIndicatorQuery', 'getKeyIndicatorQuery', 'startdata', 'enddata', firstPage],
  [
    'DepartmentTaskQuery',
    'getDepartmentTaskQueryCount',
    'startTime',
    'endTime',
    { ...firstPage, uaranteeprocessed: null },
  ],
])('the chart of %s shows this year, then the chosen days', async (directory, endpoint, first, last, rest) => {
  const page = await enter()
  // The wait is already running when the deed begins, because arguments are evaluated before
  // `during` is called.
  const sentBy = async (deed: () => Promise<unknown>) =>
    (await during(page.waitForRequest(callTo(endpoint)), deed)).postDataJSON()

  // Unasked, the period runs from 1 January to 1 January of the next year. The days chosen below
  // are sent just as they were picked.
  expect(await sentBy(() => openScreen(page, `pageE/RiskWarn/${directory}/chart`))).toEqual({
    ...rest,
    [first]: `${year}-01-01`,
    [last]: `${year + 1}-01-01`,
  })
  await front(page).locator('[role=img] svg').first().waitFor()

  await press(page, /预警时间/)
  const calendar = page.locator('.van-calendar')
  // No days are picked yet, so this is refused, and the calendar stays open for the picking.
  await press(calendar, '确认')
  await said(page, '请选择时间')

  // Set only after the first chart was drawn, so that one shows real figures and the next one must
  // cope with none.
  await answerWith(page, `**/${endpoint}`, [])
  // `nth` counts from zero, so the 3rd and the 9th are cells 2 and 8 of the first month shown,
  // which has to be the current one.
  for (const day of [3, 9])
    await calendar
      .locator('.van-calendar__day')
      .nth(day - 1)
      .click()
  const [from, to] = [3, 9].map((day) => dayjs().date(day).format('YYYY-MM-DD'))
  expect(await sentBy(() => press(calendar, '确认'))).toEqual({ ...rest, [first]: from, [last]: to })
  await front(page).getByText(`${from}~${to}`).waitFor()
  await front(page).getByText('暂无数据').first().waitFor()
  await expectSound(page)
})

test.concurrent('a collection without evaluations shows its labels, and can only be sent back', async () => {
  const page = await enter()
  const { pecId } = await sampleOf(PeInfoCollect, { peIds: [] })
  await startFlow(pecId, 'PeInfoCollect')
  await openTask(page, pecId)
  await front(page).getByText('考核评分汇总明细').waitFor()
  await toApproval(page)
  await front(page).getByText('该汇总中没有考核评分，不能通过').waitFor()
  // Passing changes nothing, and the task stays on its screen. Only the rejection opens the next
  // one.
  await press(page, '通过')
  await at(page, 'pageJ/Task/todo')
  await press(page, '拒绝')
  await at(page, 'pageJ/Task/reject')
})

test.concurrent('a report that names no plan is shown alone, and can be approved', async () => {
  const page = await enter()
  // This `taskId` belongs to no task, so there is no plan to be found from the report.
  const gtpId = await ask(createOrUpdateGanttTasksProcess, { taskId: 'of no plan', gtpRate: '35' })
  await startFlow(gtpId, 'PlanFeedback')
  await openTask(page, gtpId)
  const shown = await front(page).textContent()
  expect(shown).toContain('35%')
  // The labels have to be missing too, not just their values.
  expect(shown).not.toMatch(/计划名称|节点名称/)
  // Without a plan there is no project to name either, and 'ALL' takes its place.
  expect(await toApproval(page)).toMatchObject({ filseId: gtpId, projectid: 'ALL' })
})
