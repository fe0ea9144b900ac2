import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { ConAcceptance02 } from '@/areas/acceptance/ConAcceptance02'
import { ConAcceptance03 } from '@/areas/acceptance/ConAcceptance03'
import { ConSvis } from '@/areas/changes/chains/onSiteVisa'
import { DesignConcept } from '@/areas/design/DesignConcept'
import { ProjectAssignment } from '@/areas/preconstruction/ProjectAssignment'
import { ParentProject } from '@/areas/projects/ParentProject'
import { ProjectChange } from '@/areas/projects/ProjectChange'
import type { Family, Row } from '@/records'
import { detailsFile } from '@/records/family'
import {
  actAs,
  answerWith,
  at,
  button,
  enter,
  expectSound,
  fill,
  front,
  goBack,
  holdBack,
  loseRequest,
  openScreen,
  openTask,
  press,
  quiet,
  refuse,
  said,
  sampleOf,
  sentTo,
  startFlow,
  waitingTask,
} from './drive'

const faults = {
  refused: ['服务繁忙', (page: Page, calls: RegExp) => refuse(page, calls, '服务繁忙')],
  lost: ['无法连接服务器，请稍后重试', (page: Page, calls: RegExp) => loseRequest(page, calls)],
  'answered by a gateway': [
    '服务器暂时无法访问，请稍后重试',
    (page: Page, calls: RegExp) => page.route(calls, (route) => route.fulfill({ body: '<h1>维护中</h1>' })),
  ],
} as const

type Opening = (page: Page) => Promise<unknown>

const screen =
  (path: string): Opening =>
  (page) =>
    openScreen(page, path)

const details =
  (family: Family): Opening =>
  async (page) => {
    const list = await sampleOf(family)
    await openScreen(page, `${family.directory}/${detailsFile(family)}`, { entityID: list[family.key], list })
  }

const answer = (page: Page, name: string) => press(page.getByRole('dialog').last(), name)

test.each<[string, keyof typeof faults, string, Opening]>([
  ['getUserInfoById', 'refused', '所属单位加载失败：', screen(`${DesignConcept.directory}/update`)],
  ['getUserInfoById', 'lost', '', screen(`${ProjectAssignment.directory}/index`)],
  ['getDictionaryTreeByCodes', 'lost', '数据字典加载失败：', screen(`${DesignConcept.directory}/index`)],
  ['getDictionaryTreeByCodes|getDesignConceptList', 'lost', '', screen(`${DesignConcept.directory}/index`)],
  ['GetConfigValuesByCodes', 'answered by a gateway', '配置信息加载失败：', details(ConAcceptance03)],
  ['getFiledLastChangeByKey', 'refused', '变更标记加载失败：', details(ProjectChange)],
  ['getProjectNameUsedBeforeListById', 'refused', '记录加载失败：', details(ParentProject)],
  [
    'getAllPreProject',
    'answered by a gateway',
    '项目位置加载失败：',
    screen('pageH/previous/ProjectDistribution/index'),
  ],
])('%s, %s, is said once in its place, and "重试" brings it', async (calls, fault, named, open) => {
  const page = await enter()
  const [words, disturb] = faults[fault]
  await disturb(page, new RegExp(calls))
  await open(page)
  expect(await page.getByText(words).allInnerTexts()).toEqual([named + words])

  await page.unrouteAll()
  await press(page, '重试')
  await expectSound(page)
})

test('a form asks for the company again at each press, and saves without it only with consent', async () => {
  const page = await enter()
  const { form, directory } = ConSvis
  const saved = sentTo(page, form!.save.path)
  const enterRecord = async () => {
    await refuse(page, /getUserInfoById/, '服务繁忙')
    await openScreen(page, `${directory}/update`)
    await fill(page, form!.fields)
  }

  await enterRecord()
  await press(page, '保存')
  await answer(page, '暂不继续')
  await quiet(page)
  expect(saved).toEqual([])
  await press(page, '保存')
  await answer(page, '仍然继续')
  await at(page, `${directory}/index`)
  expect(saved).toEqual([expect.not.objectContaining({ cId: expect.stringMatching(/./) })])

  await enterRecord()
  await page.unrouteAll()
  await press(page, '保存')
  // The late answer adds the company, and leaves the unit that was chosen meanwhile.
  await expect
    .poll(() => saved[1])
    .toMatchObject({ cId: expect.stringMatching(/./), svisProposedName: saved[0]!.svisProposedName })
})

test('"去审批" asks before it goes on without the configuration, and first shows one that has only just come', async () => {
  const page = await enter()
  const id = (await sampleOf(ConAcceptance03))[ConAcceptance03.key]
  await startFlow(id, ConAcceptance03.details!.task!.templatecode)
  await refuse(page, /conAcceptance03Config/, '服务繁忙')

  await openTask(page, id)
  await front(page).locator('.footer').getByText('配置信息加载失败').waitFor()
  await press(page, '去审批')
  await answer(page, '仍然继续')
  await at(page, 'pageJ/Task/todo')

  await openTask(page, id)
  await page.unrouteAll()
  await press(page, '去审批')
  await said(page, '请查看后再审批')
  await press(page, '去审批')
  await at(page, 'pageJ/Task/todo')
})

test('a list whose company is refused for good can still be seen, with consent', async () => {
  const page = await enter()
  const asked = sentTo(page, ProjectAssignment.list!.load.path)
  await refuse(page, /getUserInfoById/, '服务繁忙')
  await openScreen(page, `${ProjectAssignment.directory}/index`)
  await press(page, '重试')
  expect(asked).toEqual([])
  await answer(page, '仍然继续')
  await expect.poll(() => asked).toMatchObject([{ cId: '' }])
})

const point = { patrolPlanId: '1', patrolLineId: '1' }

test.each<[string, unknown, string, string, Row?]>([
  ['getUserInfoById', {}, '所属单位', `${DesignConcept.directory}/update`],
  ['GetAllCompanyList', [], '申请单位', `${ConAcceptance02.directory}/update`],
  ['plan/app/detail', null, '巡检地点', 'pageN/securityPatrol/patrolPage/update', { str: point }],
])('%s, answered with %j, is said to be missing', async (calls, data, name, path, query) => {
  const page = await enter()
  await answerWith(page, new RegExp(calls), data)
  await openScreen(page, path, query)
  expect(await page.getByRole('alert').innerText()).toContain(`${name}加载失败：没有找到`)
})

test('"去审批" first shows a configuration that came late, and asks nobody who has left meanwhile', async () => {
  const page = await enter()
  const entityID = (await sampleOf(ConAcceptance03))[ConAcceptance03.key]
  await startFlow(entityID, ConAcceptance03.details!.task!.templatecode)
  const { account, taskid } = (await waitingTask(entityID))!
  await actAs(page, account)
  const path = `${ConAcceptance03.directory}/${detailsFile(ConAcceptance03)}`
  async function pressEarly(meanwhile?: () => Promise<unknown>) {
    const release = await holdBack(page, /conAcceptance03Config/)
    const opened = openScreen(page, path, { entityID, todo: 'true', taskID: taskid })
    await press(page, '去审批')
    await meanwhile?.()
    release()
    await opened
  }

  await pressEarly()
  await said(page, '请查看后再审批')
  await goBack(page)
  await at(page, 'pages/Mine/index')

  await refuse(page, /conAcceptance03Config/, '服务繁忙')
  await pressEarly(() => goBack(page).then(() => at(page, 'pages/Mine/index')))
  await said(page, '服务繁忙')
  expect(await page.getByRole('dialog').filter({ hasText: '仍要' }).count()).toBe(0)
})

test('a refresh that fails is said above the old rows, however far they are scrolled', async () => {
  const page = await enter()
  const list = await openScreen(page, 'pageJ/Task/index')
  await list.locator('article').nth(4).scrollIntoViewIfNeeded()
  await openScreen(page, `${DesignConcept.directory}/index`)
  await refuse(page, /getUserTaskList/, '服务繁忙', { times: 1 })
  await goBack(page)
  const { y } = (await list.getByText('刷新失败：服务繁忙').boundingBox())!
  expect(y > 0 && y < 200).toBe(true)
  await press(page, '重试')
  await expectSound(page)
})

test.each<[string, RegExp, Opening]>([
  ['a board', /\/pm\//, screen('pageD/ConstructionProcedureManage/ConstructionProcedure/index')],
  ['details with many files', /getFileByFileRelationIds/, details(ConAcceptance02)],
])('%s without a network says so once, and one "重试" brings every part', async (_, calls, open) => {
  const page = await enter()
  await loseRequest(page, calls)
  await open(page)
  expect(await button(page, '重试').count()).toBeGreaterThan(3)
  expect(await page.getByText('无法连接服务器').count()).toBe(1)

  await page.unrouteAll()
  await button(page, '重试').last().click()
  await expectSound(page)
})
