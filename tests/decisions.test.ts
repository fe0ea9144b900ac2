import type { Page } from 'playwright-core'
import { expect, test, vi } from 'vitest'
import { SectionDocument_VSMK } from '@/areas/bidding/steps/documents'
import { GeneralContract01 } from '@/areas/contracts/GeneralContract01'
import { DesignConcept } from '@/areas/design/DesignConcept'
import { createOrUpdateMaintenanceRecord } from '@/areas/maintenance/api'
import { MaintenanceRecord } from '@/areas/maintenance/MaintenanceRecord'
import { SupervisionTask } from '@/areas/office/supervision'
import { ProgressPay } from '@/areas/payments/ContractPay'
import type { Row } from '@/records'
import { createOrUpdateConPay } from '@/server/api/contracts'
import * as flow from '@/server/api/flow'
import { address } from './app'
import {
  answerWith,
  ask,
  at,
  callTo,
  decide,
  during,
  enter,
  filesOf,
  front,
  goBack,
  goHome,
  holdBack,
  loseAnswer,
  loseRequest,
  openFunction,
  openScreen,
  openTask,
  popup,
  press,
  quiet,
  refuse,
  said,
  sampleOf,
  sentTo,
  startFlow,
  storedRecord,
  toApproval,
  upload,
  waitingTask,
} from './drive'
import { sessionOf } from './drive/platform'

const once = { times: 1 }
const shows = (page: Page, words: string) => page.getByText(words).first().waitFor()
const atList = (page: Page) => at(page, 'pageJ/Task/index')
const resultsOf = async (entityid: string) =>
  (await ask(flow.getApproveList, { entityid })).slice(1).map(({ tpResult }: Row) => tpResult)

async function answer(page: Page, question: string | RegExp, choice: string) {
  await popup(page).getByText(question).waitFor()
  await press(popup(page), choice)
}

/** Passes the waiting task as its handler would on another phone. */
async function passElsewhere(id: string, operationtype = 'end', explain = '另一部手机') {
  const { taskid, account } = (await waitingTask(id))!
  await ask(flow.submitFlow, { taskid, operationtype, explain }, account)
}

/** A progress payment on its approval screen, on a server that has ended payments pushed. */
async function payment() {
  const { payId: id } = await sampleOf(ProgressPay, { payType: '02', payTypeDetailed: '0201' })
  await startFlow(id, 'ConstructionProgressPay')
  const page = await enter()
  await answerWith(page, /codes=BJPayPushstatus/, { BJPayPushstatus: '1' })
  const [saves, pushes] = [sentTo(page, createOrUpdateConPay.path), sentTo(page, '/BjPushContractWhenConPay')]
  await openTask(page, id)
  await toApproval(page)
  return { id, page, saves, pushes, state: async () => (await storedRecord(ProgressPay, id)).payState }
}

/** Opens a decision's screen and fills it, with one file. */
async function prepare(page: Page, decision: string) {
  await press(page, decision)
  await front(page).getByPlaceholder('请输入审批意见').fill(`意见：${decision}`)
  if (decision === '发起沟通') {
    await press(page, /选择$/)
    await popup(page).getByText('刘洋').first().click()
  }
  await press(page, /附件/)
  await upload(await at(page, 'pageJ/Upload/index'), '依据.pdf')
}

const boundTo = async (request: string) => (await ask(flow.getfilerelationlist, { request })).Relationids

/** The network breaks down as this call's answer is on its way, until the function that it gives is called. */
async function breakAfter(page: Page, call: string) {
  let down = false
  await page.route('**/v1/**', async (route) => {
    if (!down && !callTo(call)(route.request())) return route.fallback()
    if (!down) await route.fetch()
    down = true
    await route.abort()
  })
  return () => page.unroute('**/v1/**')
}

test.concurrent.each([
  ['通过', '/submitFlow', ['同意'], 1],
  ['通过并结束', '/submitFlow', ['同意'], 7],
  ['拒绝', '/sendbackFlow', ['退回'], 2],
  ['发起沟通', '/initiateCommunication', ['发起沟通'], 1],
  ['结束沟通', '/stopCommunicating', ['发起沟通', '沟通结束', '结束沟通'], 1],
])('"%s" gets lost on its way, then loses its answer, and counts once', async (decision, call, results, endState) => {
  const { id, page, pushes, state } = await payment()
  if (decision === '结束沟通') {
    const { taskid, account } = (await waitingTask(id))!
    const { uId: uid } = (await ask('/api/v1/OrganizationManage/GetUserList', { uName: '刘洋' }))[0]
    await ask(flow.initiateCommunication, { taskid, nextuser: [{ uid }], explain: '请看' }, account)
    await goBack(page)
    await toApproval(page)
  }
  await prepare(page, decision)
  await loseRequest(page, `**${call}`, once)
  await press(page, '提交')
  await shows(page, '上次提交没有收到答复')
  await loseAnswer(page, `**${call}`, once)
  await press(page, '提交')
  await atList(page)
  await quiet(page)
  expect([await resultsOf(id), await state(), pushes.length]).toEqual([results, endState, endState === 7 ? 1 : 0])
  expect(await boundTo(id)).toHaveLength(1)
})

test.concurrent.each<[string, (page: Page) => Promise<unknown>]>([
  ['a second press', (page) => press(page, '提交')],
  [
    'a press with other words',
    async (page) => {
      await front(page).getByPlaceholder('请输入审批意见').fill('改了主意')
      await press(page, '提交')
      await answer(page, '已经生效', '确认')
    },
  ],
  ['going back', (page) => goBack(page).then(() => answer(page, '已经生效', '确认'))],
  [
    'the to-do list after a restart',
    async (page) => {
      await page.reload()
      await front(page).waitFor()
      await openScreen(page, 'pageJ/Task/index')
    },
  ],
])('an approval that arrived as the network broke is completed by %s', async (_, goOn) => {
  const { id, page, saves, pushes, state } = await payment()
  await prepare(page, '通过并结束')
  const mend = await breakAfter(page, '/submitFlow')
  await press(page, '提交')
  await shows(page, '上次提交没有收到答复')
  await mend()
  await goOn(page)
  await atList(page)
  await vi.waitFor(async () => expect([await boundTo(id), pushes]).toMatchObject([{ length: 1 }, { length: 1 }]))
  await openScreen(page, 'pageJ/Task/index', { again: 1 })
  expect([await state(), saves.length, pushes.length]).toEqual([7, 1, 1])
})

test.concurrent('an approval that is looked up when the handler goes back is told of once', async () => {
  const { page } = await payment()
  await prepare(page, '通过并结束')
  const lookedUp = new Promise<() => void>((begun) =>
    page.route('**/submitFlow', async (route) => {
      await route.fetch()
      const release = await holdBack(page, /getUserTaskList/)
      await during(page.waitForRequest(/getUserTaskList/), () => route.abort())
      begun(release)
    }),
  )
  await press(page, '提交')
  const release = await lookedUp
  await page.goBack()
  await at(page, 'pageJ/Task/todo')
  release()
  await answer(page, '已经生效', '确认')
  await atList(page)
  await quiet(page)
  expect(await popup(page).count()).toBe(0)
})

test.concurrent('an unanswered "拒绝" that arrived is not followed by an approval', async () => {
  const { id, page, saves, pushes, state } = await payment()
  await prepare(page, '拒绝')
  const mend = await breakAfter(page, '/sendbackFlow')
  await press(page, '提交')
  await shows(page, '上次提交没有收到答复')
  await goBack(page)
  await press(page, '通过并结束')
  await front(page).getByPlaceholder('请输入审批意见').fill('同意')
  await mend()
  await press(page, '提交')
  await answer(page, '“拒绝”已经生效', '确认')
  await atList(page)
  expect([await state(), saves, pushes, await boundTo(id)]).toMatchObject([2, [], [], { length: 1 }])
})

test.concurrent.each([
  ['every read answers', undefined],
  ['the to-do list is refused', /getUserTaskList/],
  ['the history is refused', /getApproveList/],
  ['only the record can be read', /getUserTaskList|getApproveList/],
])('nothing is saved for a task that was decided on another phone, when %s', async (_, refused) => {
  const { id, page, saves, pushes, state } = await payment()
  await prepare(page, '通过')
  await passElsewhere(id)
  if (refused) await refuse(page, refused)
  await press(page, '提交')
  await answer(page, '已被办理', '确认')
  await atList(page)
  expect([await state(), saves, pushes]).toEqual([7, [], []])
})

test.concurrent('the handler is asked when the check is refused, the record changed, or the push failed', async () => {
  const { id, page, saves, pushes } = await payment()
  await prepare(page, '通过并结束')
  await ask(createOrUpdateConPay, { ...(await storedRecord(ProgressPay, id)), payRemark: '别人改的' })
  await refuse(page, '**/getUserTaskList')
  await refuse(page, /BjPushContractWhenConPay/, '财务系统繁忙', once)
  await press(page, '提交')
  await answer(page, '无法确认', '暂不提交')
  expect(saves).toEqual([])
  await press(page, '提交')
  await answer(page, '无法确认', '仍要提交')
  await answer(page, '和您打开时不同', '仍要提交')
  await answer(page, '财务系统繁忙', '重试')
  await atList(page)
  await quiet(page)
  expect(await storedRecord(ProgressPay, id)).toMatchObject({ payState: 7, payRemark: '别人改的' })
  expect(pushes).toHaveLength(2)
})

test.concurrent('a payment that was only passed on elsewhere, with the same words, is not pushed', async () => {
  const { id, page, pushes } = await payment()
  await prepare(page, '通过并结束')
  await loseRequest(page, '**/submitFlow')
  await press(page, '提交')
  await shows(page, '上次提交没有收到答复')
  await passElsewhere(id, 'next', '意见：通过并结束')
  await press(page, '提交')
  await answer(page, '还没有结束', '不再发送')
  await quiet(page)
  expect(pushes).toEqual([])
})

test.concurrent('a task is decided while its history is refused, and its files are bound once', async () => {
  const { payId: id } = await sampleOf(ProgressPay, { payType: '02', payTypeDetailed: '0201' })
  await startFlow(id, 'ConstructionProgressPay')
  const page = await enter()
  const bindings = sentTo(page, '/fileentitycreate')
  await refuse(page, /getApproveList/, '无权查看')
  await loseAnswer(page, /submitFlow|fileentitycreate/)
  await openTask(page, id)
  await press(page, '去审批')
  await answer(page, '审批记录加载失败', '仍然继续')
  await prepare(page, '通过并结束')
  await press(page, '提交')
  await said(page, '附件将在下次打开待办时提交')
  await atList(page)
  await quiet(page)
  expect([await resultsOf(id), await boundTo(id), bindings]).toMatchObject([['同意'], { length: 1 }, { length: 1 }])
})

test.concurrent('files that can’t be bound wait for the to-do list, where back leaves their question', async () => {
  const { id, page } = await payment()
  await prepare(page, '通过并结束')
  await refuse(page, '**/fileentitycreate', '文件服务繁忙')
  await press(page, '提交')
  await popup(page).getByText('文件服务繁忙').waitFor()
  await page.goBack()
  await atList(page)
  await quiet(page)
  expect([await page.getByText('文件服务繁忙').count(), await boundTo(id)]).toEqual([0, []])

  await page.unroute('**/fileentitycreate')
  await loseRequest(page, '**/fileentitycreate', once)
  for (const visit of [1, 2]) {
    await openScreen(page, 'pageJ/Task/index', { visit })
    await quiet(page)
  }
  expect(await boundTo(id)).toHaveLength(1)
})

test.concurrent('back leaves whatever a decision waits for, but not a decision that is on its way', async () => {
  const { id, page, state } = await payment()
  const sent = sentTo(page, '/submitFlow')
  await goBack(page)
  const answerLookups = await holdBack(page, /getTemplatebyfileid/)
  await press(page, '去审批')
  await press(page, '通过')
  await shows(page, '数据加载中')
  await page.goBack()
  // A mask that stayed would keep this press from the button.
  await press(page, '去审批')
  answerLookups()
  await prepare(page, '通过并结束')

  const answerChecks = await holdBack(page, /getUserTaskList/)
  await press(page, '提交')
  await shows(page, '提交中')
  await page.goBack()
  await at(page, 'pageJ/Task/todo')
  answerChecks()
  await quiet(page)
  expect([sent, await popup(page).count()]).toEqual([[], 0])

  await press(page, '通过并结束')
  const answerDecision = await holdBack(page, /submitFlow/)
  await press(page, '提交')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  await page.goBack()
  await said(page, '正在提交')
  answerDecision()
  await atList(page)
  expect([await resultsOf(id), await state()]).toEqual([['同意'], 7])
})

test.concurrent('a decision that nothing tells of is asked about until the handler wants no reminder', async () => {
  const { id, page, pushes } = await payment()
  await prepare(page, '通过并结束')
  await refuse(page, /getApproveList|getUserTaskProcessList/)
  await loseAnswer(page, '**/submitFlow')
  await press(page, '提交')
  await shows(page, '生效了吗')
  // The question goes with its screen, and no further one comes over the next.
  await goHome(page)
  await popup(page).waitFor({ state: 'hidden' })
  await page.reload()
  await front(page).waitFor()
  await openScreen(page, 'pageJ/Task/index')
  for (const choice of ['稍后再查', '不再提醒']) {
    await answer(page, '生效了吗', '没有或不确定')
    await answer(page, '可以不再提醒', choice)
    await atList(page)
    await page.reload()
    await front(page).waitFor()
    await openScreen(page, 'pageJ/Task/index')
  }
  expect([await page.getByText('生效了吗').count(), pushes, await boundTo(id)]).toEqual([0, [], []])
})

const savingAtDetails = [
  ['GeneralContract01', GeneralContract01, 'conApprovalState', '/createOrUpdateContractWithMoneyPay'],
  ['SectionDocument_VSMK', SectionDocument_VSMK, 'dState', '/updateSecDocumentById'],
] as const

async function atLastStep([code, family]: (typeof savingAtDetails)[number]) {
  const id = (await sampleOf(family))[family.key]
  await startFlow(id, code)
  await passElsewhere(id, 'next')
  return { id, page: await enter() }
}

test.concurrent.for(savingAtDetails)('"去审批" of %s saves nothing for a decided task', async (row) => {
  const [, family, state, save] = row
  const { id, page } = await atLastStep(row)
  const saves = sentTo(page, save)
  await openTask(page, id)
  await passElsewhere(id)
  await press(page, '去审批')
  await answer(page, '已被办理', '确认')
  await atList(page)
  expect([saves, (await storedRecord(family, id))[state]]).toEqual([[], 7])
})

test.concurrent.for(savingAtDetails)('%s can be sent back while its lookups or its save fail', async (row) => {
  for (const refused of [/getNextActivities|getStartActivityInfo|getTemplatebyfileid/, `**${row[3]}`]) {
    const { id, page } = await atLastStep(row)
    if (typeof refused === 'string' && row[1] === SectionDocument_VSMK) await loseRequest(page, refused)
    else await refuse(page, refused, '服务繁忙')
    await openTask(page, id)
    await press(page, '去审批')
    if (typeof refused === 'string') await said(page, /服务繁忙|无法连接/).then(() => press(page, '去审批'))
    await answer(page, /服务繁忙|无法连接/, '仍然继续')
    await at(page, 'pageJ/Task/todo')
    await prepare(page, '拒绝')
    await press(page, '提交')
    await atList(page)
    expect(await resultsOf(id)).toEqual(['同意', '退回'])
  }
})

test.concurrent('an approval waits for the feedback, and says which of its own lookups failed', async () => {
  const { stId } = await sampleOf(SupervisionTask)
  await startFlow(stId, 'SupervisionTask')
  const page = await enter()
  await answerWith(page, /getOaSupervisionFeedbackList/, [{ sfSituation: '已办结' }])
  await refuse(page, /getOaSupervisionFeedbackList/, '服务繁忙', once)
  await openTask(page, stId)
  const release = await holdBack(page, /getOaSupervisionFeedbackList/)
  await refuse(page, /getUserDepartmentByUid|getfilerelationlist/, '无权查看')
  await press(page, '去审批')
  release()
  await shows(page, '附件、创建人部门加载失败：无权查看')
  await press(page, '通过')
  await answer(page, '创建人部门加载失败', '暂不继续')
  await page.unroute(/getUserDepartmentByUid|getfilerelationlist/)
  const condition = JSON.parse((await decide(page)).condition)
  expect(condition).toMatchObject({ sfSituation: '已办结', fileDName: expect.any(String) })
})

test.concurrent('what was entered outlives a consultation, a restart and a change of the record', async () => {
  const { user, token } = await sessionOf('zhouqiang')
  const mrPicAfter = `after-${Date.now()}`
  const { mrId: id } = await sampleOf(MaintenanceRecord, { mrRepairUid: user.id, mrCost: 1, mrPicAfter })
  const photo = (name: string) => ({ name, mimeType: 'image/png', buffer: Buffer.from(name) })
  await startFlow(id, 'MaintenanceRecord')
  const page = await enter()
  await openTask(page, id)
  await toApproval(page)
  await front(page).getByPlaceholder('请输入费用').fill('860')
  await press(page, /上传图片/)
  const album = await at(page, 'pageJ/Upload/callback')
  await album.locator('input[type=file]').first().setInputFiles(photo('错拍.png'))
  await album.getByText('成功').waitFor()
  await press(album, '移除 错拍.png')
  await loseAnswer(page, '**/uploadFile', once)
  await album.locator('input[type=file]').first().setInputFiles(photo('误拍.png'))
  await album.getByText('网络中断').waitFor()
  await press(album, '移除 误拍.png')
  await upload(album, '修复后.png')
  await prepare(page, '发起沟通')
  await press(page, '提交')
  await atList(page)

  const mrRepairFeedback = '另一部手机填写'
  await ask(createOrUpdateMaintenanceRecord, { ...(await storedRecord(MaintenanceRecord, id)), mrRepairFeedback })
  const addElsewhere = (name: string) => {
    const multipart = { fileRelationId: mrPicAfter, files: photo(name) }
    return page.request.post(`${address()}/fileServer/tvx/uploadFile`, {
      headers: { token },
      multipart,
    })
  }
  await addElsewhere('他人.png')
  await page.reload()
  await front(page).waitFor()
  await openTask(page, id)
  await toApproval(page)
  expect([
    await front(page).getByPlaceholder('请输入费用').inputValue(),
    await front(page).getByPlaceholder('工作反馈').inputValue(),
    await front(page).locator('.photos .name').allTextContents(),
  ]).toEqual(['860', mrRepairFeedback, ['修复后.png', '他人.png']])
  await addElsewhere('刚刚.png')
  await decide(page)
  expect(await storedRecord(MaintenanceRecord, id)).toMatchObject({ mrCost: 860, mrRepairFeedback, mrPicAfter })
  const names = (await filesOf(mrPicAfter)).map(({ name }) => name)
  expect(names).toEqual(['修复后.png', '他人.png', '刚刚.png'])
})

test.concurrent(
  'all that was entered for a decision is kept over a restart, while the step still offers it',
  async () => {
    const { dcId: id } = await sampleOf(DesignConcept)
    await startFlow(id, 'DesignConcept')
    const page = await enter()
    await answerWith(page, /getStartActivityInfo/, { actid: 'A', actflowid: 'F', actbacktype: 'CanYes' })
    const [approvals, consultations] = [sentTo(page, '/submitFlow'), sentTo(page, '/initiateCommunication')]
    const open = () => openTask(page, id).then(() => toApproval(page))
    await open()
    await prepare(page, '通过')
    await front(page).getByText('请选择联系人').click()
    await front(page).getByText('刘洋').click()
    await goBack(page)
    await goBack(page)
    await prepare(page, '拒绝')
    await front(page).getByText('最开始').click()
    await goBack(page)
    await prepare(page, '发起沟通')

    await page.reload()
    await front(page).waitFor()
    await open()
    await press(page, '拒绝')
    expect(await front(page).getByRole('radio', { name: '最开始' }).isChecked()).toBe(true)
    await goBack(page)
    await press(page, '发起沟通')
    await press(page, '提交')
    await atList(page)

    const other = { nodeid: 'approve', nodename: '审批', slectType: 'select', userlist: [] }
    await answerWith(page, /getNextActivities/, { Array: [other] }, once)
    await open()
    await press(page, '通过')
    await shows(page, '不能选择刘洋')
    await front(page).getByText('请选择联系人').waitFor()
    await goBack(page)
    await goBack(page)
    await toApproval(page)
    await press(page, '通过')
    await press(page, '提交')
    await atList(page)
    const { uId } = (await ask('/api/v1/OrganizationManage/GetUserList', { uName: '刘洋' }))[0]
    expect([consultations, approvals]).toMatchObject([
      [{ nextuser: [{ uid: uId }] }],
      [{ nextuser: [{ userid: uId }] }],
    ])
    expect(await boundTo(id)).toHaveLength(2)
  },
)

test.concurrent('a change of handler whose answer was lost is not sent again', async () => {
  const page = await enter('leader')
  const changes = sentTo(page, '/changeProcessOperator')
  await loseAnswer(page, '**/changeProcessOperator')
  await openFunction(page, 'Task')
  await press(page, '更换操作人')
  await front(page).getByPlaceholder('请输入办理意见').fill('出差')
  await press(page, /选择人员/)
  await press(page, '选择')
  await press(page, '确认')
  await said(page, '无法连接服务器')
  await press(page, '确认')
  await atList(page)
  expect(changes).toHaveLength(1)
})
