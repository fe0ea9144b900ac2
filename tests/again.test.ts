import { expect, test } from 'vitest'
import { GeneralContract01 } from '@/areas/contracts/GeneralContract01'
import { createOrUpdateMaintenanceRecord } from '@/areas/maintenance/api'
import { MaintenanceRecord } from '@/areas/maintenance/MaintenanceRecord'
import { BuildQualitySafetyLog } from '@/areas/site/BuildQualitySafetyLog'
import type { Row } from '@/records'
import { detailsFile } from '@/records/family'
import {
  ask,
  at,
  contractToCorrect,
  decide,
  enter,
  front,
  goBack,
  loseAnswer,
  openScreen,
  openTask,
  popup,
  press,
  quiet,
  refuse,
  said,
  sampleOf,
  startFlow,
  storedRecord,
  toApproval,
} from './drive'
import { sessionOf } from './drive/platform'

const once = { times: 1 }

test.concurrent(
  'a contract that is corrected twice shows and keeps its corrections, though its lines are created anew',
  async () => {
    const { conId, page } = await contractToCorrect({
      moneyDtlModels: [{ cmdName: '房屋补偿费', cmdMoney: 500 }],
      payPlanModels: [{ cppName: '协议签订', cppClause: '支付三成', cppMoney: 300 }],
    })
    const amount = front(page).getByPlaceholder('请输入金额').first()
    for (const money of ['0.07', '0.08']) {
      await amount.fill(money)
      await toApproval(page)
      await goBack(page)
      await quiet(page)
      expect(await amount.inputValue()).toBe(money)
      expect(await front(page).getByPlaceholder('请输入金额').count()).toBe(1)
    }
    await toApproval(page)
    await decide(page)
    expect(await storedRecord(GeneralContract01, conId)).toMatchObject({
      moneyDtlModels: [{ cmdName: '房屋补偿费', cmdMoney: 800 }],
      payPlanModels: [{ cppName: '协议签订' }],
    })
  },
)

test.concurrent(
  'a text that was corrected in its form stands on the details and in the form opened again',
  async () => {
    const { directory, form } = BuildQualitySafetyLog
    const { wrId } = await sampleOf(BuildQualitySafetyLog, { wrState: 0, wrContent: '正常' })
    const page = await enter()
    await openScreen(page, `${directory}/index`)
    const text = front(page).locator('[data-field="wrContent"] textarea')
    const edit = () => openScreen(page, `${directory}/edit`, { entityID: wrId })
    await edit()
    await text.fill('停工')
    await press(page, '保存')
    await at(page, `${directory}/index`)
    await openScreen(page, `${directory}/${detailsFile(BuildQualitySafetyLog)}`, { entityID: wrId })
    await quiet(page)
    expect(await front(page).getByText('停工').count()).toBe(1)
    await edit()
    await quiet(page)
    expect([await text.inputValue(), form!.edit!.load!.path]).toEqual([
      '停工',
      BuildQualitySafetyLog.details!.load!.path,
    ])
  },
)

/** A repair on its handler's approval screen. */
async function repair(values: Row) {
  const { user } = await sessionOf('zhouqiang')
  const { mrId: id } = await sampleOf(MaintenanceRecord, { mrRepairUid: user.id, ...values })
  await startFlow(id, 'MaintenanceRecord')
  const page = await enter()
  await openTask(page, id)
  await toApproval(page)
  return { id, page }
}

test.concurrent('a refused decision is sent again without a question, with what was corrected meanwhile', async () => {
  const { id, page } = await repair({ mrCost: 1, mrRepairFeedback: '已修' })
  await refuse(page, '**/submitFlow', '流程繁忙', once)
  await front(page).getByPlaceholder('请输入费用').fill('860')
  await press(page, '通过')
  const accept = await at(page, 'pageJ/Task/accept')
  await accept.getByPlaceholder('请输入审批意见').fill('同意')
  await press(accept, '提交')
  await said(page, '流程繁忙')
  await goBack(page)
  await front(page).getByPlaceholder('工作反馈').fill('')
  await front(page).getByPlaceholder('请输入费用').fill('8.6')
  await decide(page)
  expect(await storedRecord(MaintenanceRecord, id)).toMatchObject({ mrCost: 8.6, mrRepairFeedback: null })
})

test.concurrent(
  'what a colleague clears twice is asked about, and told, though an answer was lost between',
  async () => {
    const { id, page } = await repair({ mrRepairFeedback: '已修' })
    const clear = async () =>
      ask(createOrUpdateMaintenanceRecord, { ...(await storedRecord(MaintenanceRecord, id)), mrRepairFeedback: '' })
    await front(page).getByPlaceholder('工作反馈').fill('已修好')
    await clear()
    await press(page, '通过')
    const accept = await at(page, 'pageJ/Task/accept')
    await accept.getByPlaceholder('请输入审批意见').fill('同意')
    await accept.getByText('请选择联系人').click()
    await front(page).locator('.candidates button', { hasText: '刘洋' }).click()
    await goBack(page)
    await loseAnswer(page, `**${MaintenanceRecord.form!.save.path}`, once)
    await press(accept, '提交')
    await press(popup(page), '用我的')
    await said(page, '无法连接服务器')
    expect(await storedRecord(MaintenanceRecord, id)).toMatchObject({ mrRepairFeedback: '已修好' })
    await quiet(page)
    await clear()
    await press(accept, '提交')
    await popup(page).getByText('工作反馈：现在是空').waitFor()
  },
)
