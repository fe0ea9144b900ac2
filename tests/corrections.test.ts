import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { ConWorkReportDaily } from '@/areas/construction/contractorReports'
import { GeneralContract01 } from '@/areas/contracts/GeneralContract01'
import { DesignConcept } from '@/areas/design/DesignConcept'
import { SecSelectionRecord } from '@/areas/experts/SecSelectionRecord'
import { WorkOrder } from '@/areas/office/WorkOrder'
import type { Family, Row } from '@/records'
import { createOrUpdateContractWithMoneyPay } from '@/server/api/contracts'
import {
  amend,
  ask,
  at,
  callTo,
  contractToCorrect,
  during,
  enter,
  fill,
  front,
  loseAnswer,
  loseRequest,
  openScreen,
  popup,
  press,
  quiet,
  refuse,
  said,
  sampleOf,
  sentTo,
  storedRecord,
} from './drive'

const once = { times: 1 }
const field = (page: Page, name: string) => front(page).locator(`[data-field="${name}"] :is(input, textarea)`)

async function begin({ directory, form }: Family, typed: Row): Promise<Page> {
  const page = await enter()
  await openScreen(page, `${directory}/index`)
  await openScreen(page, `${directory}/update`)
  await fill(page, form!.fields, typed)
  return page
}

async function submit(page: Page, { directory }: Family) {
  await press(page, '提交')
  await at(page, `${directory}/submit`)
  await quiet(page)
  await press(page, '确认')
}

/** The record is saved, but its submission is refused. Gives its id. */
async function submitInVain(page: Page, family: Family, file = 'update'): Promise<string> {
  await refuse(page, '**/submitFlow', '请选择办理人', once)
  const saved = await during(page.waitForResponse(callTo(family.form!.save.path)), () => submit(page, family))
  await said(page, '请选择办理人')
  await quiet(page)
  await page.goBack()
  await at(page, `${family.directory}/${file}`)
  return (await saved.json()).data
}

test.concurrent('a title that begins with a day is corrected after a refused submission', async () => {
  const page = await begin(ConWorkReportDaily, { wrTitle: '2026-12-28 日报' })
  const id = await submitInVain(page, ConWorkReportDaily)
  await field(page, 'wrTitle').fill('2026-12-28 日报：三号塔吊停用')
  await submit(page, ConWorkReportDaily)
  await at(page, `${ConWorkReportDaily.directory}/index`)
  expect(await storedRecord(ConWorkReportDaily, id)).toMatchObject({ wrTitle: '2026-12-28 日报：三号塔吊停用' })
})

test.concurrent('a new record has arrived unanswered, and a colleague corrects it', async () => {
  const woTitle = `漏水${Date.now()}`
  const page = await begin(WorkOrder, { woTitle, woPhoneNumber: '13800138000' })
  await loseAnswer(page, `**${WorkOrder.form!.save.path}`, once)
  await press(page, '保存')
  await quiet(page)
  const rows: Row[] = await ask(WorkOrder.list!.load, { page: 1, size: 50 })
  const { woId } = rows.find((row) => row.woTitle === woTitle)!
  await ask(WorkOrder.form!.save, { ...(await storedRecord(WorkOrder, woId)), woTitle: '漏水：已停电' })
  await press(page, '保存')
  await at(page, `${WorkOrder.directory}/index`)
  expect(await storedRecord(WorkOrder, woId)).toMatchObject({ woTitle: '漏水：已停电' })
})

test.concurrent('a colleague takes a correction back that followed a lost save', async () => {
  const order = await sampleOf(WorkOrder, { woState: 0, woTitle: '漏水', woPhoneNumber: '13800138000' })
  const page = await enter()
  await openScreen(page, `${WorkOrder.directory}/index`)
  await openScreen(page, `${WorkOrder.directory}/edit`, { entityID: order.woId })
  await field(page, 'woContent').fill('四楼')
  await loseRequest(page, `**${WorkOrder.form!.save.path}`, once)
  await submit(page, WorkOrder)
  await quiet(page)
  await page.goBack()
  await at(page, `${WorkOrder.directory}/edit`)
  await field(page, 'woTitle').fill('漏水严重')
  await submitInVain(page, WorkOrder, 'edit')
  await ask(WorkOrder.form!.save, { ...(await storedRecord(WorkOrder, order.woId)), woTitle: '漏水' })
  await submit(page, WorkOrder)
  await at(page, `${WorkOrder.directory}/index`)
  expect(await storedRecord(WorkOrder, order.woId)).toMatchObject({ woTitle: '漏水', woContent: '四楼' })
})

test.concurrent('the last handler and a colleague each add a line to a contract’s payment plan', async () => {
  const { conId, page } = await contractToCorrect({
    payPlanModels: [{ cppName: '协议签订', cppClause: '支付三成', cppMoney: 300 }],
  })
  await front(page).getByText('添加').click()
  const dialog = page.getByRole('dialog', { name: '合同支付条款' })
  for (const [name, text] of Object.entries({ cppName: '腾空交付', cppClause: '转账支付', cppMoney: '0.01' }))
    await dialog.locator(`[data-field="${name}"]`).getByRole('textbox').fill(text)
  await press(dialog, '确定')
  const held = await storedRecord(GeneralContract01, conId)
  const added = { cppName: '竣工验收', cppClause: '转账支付', cppMoney: 400 }
  await ask(createOrUpdateContractWithMoneyPay, { ...held, payPlanModels: [...held.payPlanModels, added] })
  await press(page, '去审批')
  // He is told of the new line, but has nothing to choose.
  await popup(page).getByText('竣工验收').waitFor()
  expect(await popup(page).textContent()).not.toContain('用我的')
})

test.concurrent('a record that is sent with the state of an approved one is submitted after a refusal', async () => {
  const page = await begin(SecSelectionRecord, {})
  await refuse(page, '**/submitFlow', '流程引擎忙', once)
  await submit(page, SecSelectionRecord)
  await said(page, '流程引擎忙')
  const submitted = sentTo(page, '/submitFlow')
  await press(page, '确认')
  await at(page, `${SecSelectionRecord.directory}/index`)
  expect(submitted).toHaveLength(1)
})

test.concurrent(
  'the first record of an empty list is known again, also if rows have no time and no files',
  async () => {
    const { list, details, form, directory } = DesignConcept
    const dcName = `首条${Date.now()}`
    const page = await enter()
    const bare = ({ dcCreateTime, dcUpdateTime, ...row }: Row) => row
    await amend(page, `**${list!.load.path}`, (rows) => rows.filter((row: Row) => row.dcName === dcName).map(bare))
    await amend(page, `**${details!.load!.path}*`, bare)
    await openScreen(page, `${directory}/index`)
    await openScreen(page, `${directory}/update`)
    await fill(page, form!.fields, { dcName, fileRelationId: null })
    await loseAnswer(page, `**${form!.save.path}`, once)
    await submit(page, DesignConcept)
    await said(page, '无法连接服务器')
    await press(page, '确认')
    await at(page, `${directory}/index`)
  },
)
