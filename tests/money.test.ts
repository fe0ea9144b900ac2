/*
 * Checks the amounts that reviewers may correct while a payment or a contract is in its flow. A
 * sample record is stored and its flow started, the figures are typed on the task or approval
 * screen, and the stored record is compared after the decision. Several tests change the record
 * through the API while a page is open, or hold back or refuse an answer, to see that typed
 * figures are neither lost nor saved unchecked. They run concurrently, so each one works on a
 * record of its own.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { GeneralContract01 } from '@/areas/contracts/GeneralContract01'
import { ProgressPay } from '@/areas/payments/ContractPay'
import type { Row } from '@/records'
import { createOrUpdateConPay, createOrUpdateContractWithMoneyPay } from '@/server/api/contracts'
import { initiateCommunication } from '@/server/api/flow'
import {
  approve,
  ask,
  at,
  contractToCorrect,
  decide,
  enter,
  expectSound,
  front,
  goBack,
  holdBack,
  openTask,
  popup,
  press,
  quiet,
  said,
  sampleOf,
  startFlow,
  storedRecord,
  toApproval,
  waitingTask,
} from './drive'
import { sessionOf } from './drive/platform'

/** A payment that waits for its supervisor; gives its id. */
async function underReview(differences?: Row): Promise<string> {
  // The figures agree with each other: 1,000,000 done less 30,000 and 100,000 deducted gives
  // payApply 870,000, and with 2,000,000.1 from before payTotal 2,870,000.1. Likewise 2,500,000.1
  // and 1,000,000 make payDoneTotal. A test that overrides one of them through differences, which
  // are spread last, may break this on purpose.
  const { payId } = await sampleOf(ProgressPay, {
    payType: '02',
    payTypeDetailed: '0201',
    cName: '申请单位',
    conMoneyTotal: 10_000_000,
    YFKCumulative: 1_000_000,
    payDoneTotalLast: 2_500_000.1,
    payTotalLast: 2_000_000.1,
    payTotal: 2_870_000.1,
    payDone: 1_000_000,
    payDoneLaborCost: 200_000,
    payDoneQtjk: 800_000,
    payDoneTotal: 3_500_000.1,
    payDeductZbj: 30_000,
    payDeductYfk: 100_000,
    payPrepaymentBalance: 400_000,
    payApply: 870_000,
    payLaborCostPayable: 200_000,
    payOtherExpensesPayable: 670_000,
    ...differences,
  })
  await startFlow(payId, 'ConstructionProgressPay')
  return payId
}

test.concurrent('a progress payment is reviewed by the supervisor and the owner', async () => {
  const payId = await underReview()
  const page = await enter()
  const figure = (field: string) => front(page).locator(`[data-field="${field}"] input`)

  await openTask(page, payId)
  await toApproval(page)
  // Exceeds the contract sum of 10,000,000 by 0.01, the smallest step over the limit. Neither way
  // of passing may leave the task screen while it stands.
  await figure('payDoneSup').fill('10000000.01')
  await front(page).getByText('本期完成工程造价不能大于合同签订金额(10000000)').waitFor()
  for (const decision of ['通过', '通过并结束']) {
    await press(page, decision)
    await said(page, '请按要求填写')
    await at(page, 'pageJ/Task/todo')
  }

  // A look at the details loses nothing.
  await goBack(page)
  await toApproval(page)
  expect(await figure('payDoneSup').inputValue()).toBe('10000000.01')
  await figure('payDoneSup').fill('900000.2')
  await figure('payDeductZbjSup').fill('27000.01')
  // Derived from the two typed figures and the applicant's deduction: 900,000.2 − 27,000.01 −
  // 100,000 = 773,000.19. The cents would show a rounding error of binary fractions.
  expect(await figure('payApplySup').inputValue()).toBe('773000.19')
  expect(await figure('payApplySup').isEditable()).toBe(false)

  // A refused save keeps the decision back.
  const { taskid } = (await waitingTask(payId))!
  const refusal = { json: { success: false, message: '支付申请已锁定' } }
  await page.route('**/createOrUpdateConPay', (route) => route.fulfill(refusal), { times: 1 })
  await press(page, '通过')
  await (await at(page, 'pageJ/Task/accept')).getByPlaceholder('请输入审批意见').fill('核减未完成部分')
  await press(page, '提交')
  await said(page, '支付申请已锁定')
  // The same taskid means that the flow hasn't moved, although the decision was submitted.
  expect(await waitingTask(payId)).toMatchObject({ taskid })
  await goBack(page)
  await decide(page)
  // payTotalSup is 2,000,000.1 + 773,000.19. At this stage payTotal is still the applicant's; it
  // takes the reviewed value only after the owner's decision below.
  expect(await storedRecord(ProgressPay, payId)).toMatchObject({ payTotalSup: 2_773_000.29, payTotal: 2_870_000.1 })

  // The owner takes the supervisor's figures as they stand.
  await openTask(page, payId)
  await toApproval(page)
  expect(await figure('payDoneOwner').inputValue()).toBe('900000.2')
  await decide(page)
  // The applicant's payDone stays as it was beside the reviewed figures. payTotalP is the share of
  // the contract sum in percent: 2,773,000.29 of 10,000,000 gives '27.73'.
  expect(await storedRecord(ProgressPay, payId)).toMatchObject({
    payState: 7,
    cName: '申请单位',
    payDone: 1_000_000,
    payDoneSup: 900_000.2,
    payDoneTotalSup: 3_400_000.3,
    payDeductZbjOwner: 27_000.01,
    payApplyOwner: 773_000.19,
    payTotal: 2_773_000.29,
    payTotalP: '27.73',
  })
})

test.concurrent('a payment passed as it stands is saved, and pushed when its flow ends', async () => {
  const payId = await underReview()
  const page = await enter()
  const pushing = { json: { success: true, data: { BJPayPushstatus: '1' } } }
  await page.route(/codes=BJPayPushstatus/, (route) => route.fulfill(pushing))

  await openTask(page, payId)
  await toApproval(page)
  await press(page, '通过并结束')
  await (await at(page, 'pageJ/Task/acceptEnd')).getByPlaceholder('请输入审批意见').fill('同意支付')
  // Both are started together so that the push, which the submission sets off, is already being
  // waited for. The request has to carry the id of this payment.
  await Promise.all([page.waitForRequest(`**/BjPushContractWhenConPay?payId=${payId}`), press(page, '提交')])
  // Nobody typed a figure, yet the supervisor's columns are filled with the applicant's values.
  expect(await storedRecord(ProgressPay, payId)).toMatchObject({
    payState: 7,
    payApplySup: 870_000,
    payTotalSup: 2_870_000.1,
  })
})

test.concurrent('figures that do not add up are not saved by passing, and the reviewers are told', async () => {
  // 970,000 contradicts the 870,000 that results from the other figures.
  const payId = await underReview({ payApply: 970_000, payDoneSup: 0, payApplySup: 0 })
  const page = await enter()
  await approve(page, payId, () => front(page).getByText('以下金额不会保存').waitFor())
  const stored = await storedRecord(ProgressPay, payId)
  // The approval itself goes through. The supervisor's 0 is left alone, and the owner's figure
  // isn't even created.
  expect(stored).toMatchObject({ payState: 7, payApplySup: 0, payTotal: 2_870_000.1 })
  expect(stored).not.toHaveProperty('payApplyOwner')
})

test.concurrent('typed figures are added up and checked again when the payment was changed meanwhile', async () => {
  const payId = await underReview()
  const page = await enter()
  // Plays another user: reads the payment as it is stored now and saves it with a few other
  // values, behind the back of the open page.
  const change = async (values: Row) =>
    ask(createOrUpdateConPay, { ...(await storedRecord(ProgressPay, payId)), ...values })
  const figure = (field: string) => front(page).locator(`[data-field="${field}"] input`)
  // Submits past the popup that reports the change made meanwhile. Confirming it doesn't switch
  // off the checks: the first call below still ends in a refusal, the second one succeeds.
  async function finishAnyway() {
    await press(page, '通过并结束')
    await (await at(page, 'pageJ/Task/acceptEnd')).getByPlaceholder('请输入审批意见').fill('同意支付')
    await press(page, '提交')
    await press(popup(page), '仍要提交')
  }

  await openTask(page, payId)
  await toApproval(page)
  await figure('payDoneSup').fill('900000')
  // Lowers the prepayment to 50,000, below the 100,000 to be deducted, so figures that were valid
  // when typed no longer are.
  await change({ YFKCumulative: 50_000, payDoneTotalLast: 3_000_000 })
  await finishAnyway()
  await said(page, /支付申请已被修改.*不能大于预付款支付总额/)
  expect(await storedRecord(ProgressPay, payId)).not.toHaveProperty('payDoneSup')

  // Not to the approval screen, which still shows the figures as they were.
  await goBack(page)
  await quiet(page)
  await toApproval(page)
  await front(page).getByText('本期应扣预付款金额(100000)不能大于预付款支付总额(50000)').waitFor()
  // The typed 900,000 is kept and added to the new 3,000,000, not to the former 2,500,000.1.
  expect(await figure('payDoneTotalSup').inputValue()).toBe('3900000')
  await figure('payDeductYfkSup').fill('50000')
  await figure('payPrePaymentBalanceSup').fill('0')

  await change({ payTotalLast: 2_500_000 })
  await finishAnyway()
  await at(page, 'pageJ/Task/index')
  // Both changes count: 900,000 − 30,000 − 50,000 = 820,000, and with the new payTotalLast of
  // 2,500,000 that makes 3,320,000.
  expect(await storedRecord(ProgressPay, payId)).toMatchObject({ payApplySup: 820_000, payTotalSup: 3_320_000 })
})

test.concurrent('a consulted colleague’s figures are saved once they are right, and passed as they are', async () => {
  const payId = await underReview()
  // Two separate sessions. The handler's page is opened first and stays on the approval, so it
  // still shows the figures from before the colleague's correction.
  const [handler, colleague] = await Promise.all([enter(), enter()])
  const done = (page: Page) => front(page).locator('[data-field="payDoneSup"] input')
  await openTask(handler, payId)
  await toApproval(handler)
  const { taskid, account } = (await waitingTask(payId))!
  const { user } = await sessionOf('liuyang')
  // Sent under the handler's account, since the task is his; liuyang then finds it among his own.
  await ask(initiateCommunication, { taskid, nextuser: [{ uid: user.id }], explain: '请核对' }, account)

  await openTask(colleague, payId, 'liuyang')
  await toApproval(colleague)
  await done(colleague).fill('10000000.01')
  await press(colleague, '结束沟通')
  await said(colleague, '请按要求填写')
  await done(colleague).fill('900000')
  await goBack(colleague)
  // Only a late answer tells that the figures have to be saved now.
  const release = await holdBack(colleague, /getNextActivities/)
  await press(colleague, '去审批')
  // Pressed while the answer is held back. The click must wait for it, as the loading text shows,
  // and not go on without saving.
  await press(colleague, '结束沟通')
  await colleague.getByText('数据加载中').waitFor()
  release()
  await (await at(colleague, 'pageJ/Task/stopcommunicate')).getByPlaceholder('请输入审批意见').fill('已核减')
  await press(colleague, '提交')
  await at(colleague, 'pageJ/Task/index')

  await press(handler, '通过并结束')
  await (await at(handler, 'pageJ/Task/acceptEnd')).getByPlaceholder('请输入审批意见').fill('同意支付')
  await press(handler, '提交')
  await popup(handler).getByText('本期完成工程造价：现在是“900000”').waitFor()
  await press(popup(handler), '仍要提交')
  await at(handler, 'pageJ/Task/index')
  // The handler confirms the popup without typing, and the colleague's figures stay: 900,000 −
  // 30,000 − 100,000 = 770,000.
  expect(await storedRecord(ProgressPay, payId)).toMatchObject({
    payState: 7,
    payDoneSup: 900_000,
    payApplySup: 770_000,
  })
})

test.concurrent("only the last step corrects a contract's amounts and payment plan", async () => {
  const { conId } = await sampleOf(GeneralContract01, {
    conType: '0701',
    moneyDtlModels: [
      { cmdName: '房屋补偿费', cmdMoney: 500 },
      { cmdName: '搬迁费', cmdMoney: '待定' },
    ],
    payPlanModels: [{ cppName: '协议签订', cppClause: '支付三成', cppMoney: 300 }],
  })
  await startFlow(conId, 'GeneralContract01')
  const page = await enter()

  await openTask(page, conId)
  // The stored 500 appears as 0.05, so the screen counts in units of 10,000. Read back the same
  // way, 0.07 becomes 700 and 0.0057 becomes 57.
  await front(page).getByText('0.05', { exact: true }).waitFor()
  // The first step may look at the lines but finds nothing to add or delete.
  expect(
    await front(page)
      .getByText(/添加|删除/)
      .count(),
  ).toBe(0)
  await toApproval(page)
  await decide(page)

  await openTask(page, conId)
  await front(page).getByPlaceholder('请输入金额').first().fill('0.07')
  await press(page, '删除')
  await front(page).getByText('添加').click()
  const dialog = page.getByRole('dialog', { name: '合同支付条款' })
  await press(dialog, '确定')
  await dialog.getByText('支付节点不能为空！').waitFor()
  for (const [field, text] of Object.entries({ cppName: '腾空交付', cppClause: '一次付清', cppMoney: '0.0057' }))
    await dialog.locator(`[data-field="${field}"]`).getByRole('textbox').fill(text)
  // Closing keeps the half-finished entry. It would be lost unnoticed on the way to the approval,
  // so that way is barred until the entry is confirmed.
  await press(dialog, '关闭')
  await dialog.waitFor({ state: 'hidden' })
  await press(page, '去审批')
  await said(page, '有一条还没有添加')
  await press(dialog, '确定')
  await dialog.waitFor({ state: 'hidden' })

  const moneyDtlModels = [
    { cmdName: '房屋补偿费', cmdMoney: 700 },
    { cmdName: '搬迁费', cmdMoney: '待定' },
  ]
  const plan = { cppName: '腾空交付', cppClause: '一次付清', cppMoney: 57 }
  // Another user's save that changes conRate but carries the old amounts. Looking again has to
  // show his rate and still keep the amounts typed here.
  const changed = { ...(await storedRecord(GeneralContract01, conId)), conRate: '别人改的' }
  await ask(createOrUpdateContractWithMoneyPay, changed)
  await press(page, '去审批')
  await press(popup(page), '重新查看')
  await front(page).getByText('别人改的').waitFor()
  expect(JSON.parse((await toApproval(page)).condition)).toMatchObject({
    moneyDtlModels,
    payPlanModels: [{ ...plan, cppRemark: '', conId: '', cppSort: '' }],
  })
  // Read before any decision: the corrections are stored on the way to the approval. By then the
  // new plan line has received its conId and a cppSort of 1.
  expect(await storedRecord(GeneralContract01, conId)).toMatchObject({
    moneyDtlModels,
    payPlanModels: [{ ...plan, cppRemark: null, conId, cppSort: 1 }],
    conRate: '别人改的',
  })
  await expectSound(page)
})

test.concurrent(
  'the last handler of a contract finds his amounts as they were drawn after a look at the approval',
  async () => {
    const { conId, page } = await contractToCorrect({ moneyDtlModels: [{ cmdName: '搬迁费', cmdMoney: 500 }] })
    const amount = front(page).locator('.money input')
    await amount.fill('0.07')
    // Keeps the DOM node itself, because an input drawn anew with the same text would pass a
    // comparison of values.
    const drawn = await amount.elementHandle()
    await toApproval(page)
    await goBack(page)
    await quiet(page)
    // So it keeps the focus, too.
    expect(await amount.evaluate((now, drawn) => now === drawn, drawn)).toBe(true)

    await toApproval(page)
    const held = await storedRecord(GeneralContract01, conId)
    // Changes the contract while the approval is open, so that going back has to load it again.
    await ask(createOrUpdateContractWithMoneyPay, { ...held, conCode: 'HT-2' })
    const release = await holdBack(page, '**/getNextActivities')
    await goBack(page)
    await front(page).getByText('HT-2').waitFor()
    // Checked while the next activities are still outstanding: the typed amount must be there at
    // once and not wait for that answer.
    expect(await amount.inputValue()).toBe('0.07')
    release()
  },
)
