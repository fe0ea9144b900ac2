/*
 * Drives the approval of maintenance records in a browser, from a sample record put into its flow
 * to what is stored once the handler has decided. Results are read back with storedRecord, so the
 * tests cover typed values as well as those left alone.
 */
import { expect, test } from 'vitest'
import { createOrUpdateMaintenanceRecord } from '@/areas/maintenance/api'
import { MaintenanceRecord } from '@/areas/maintenance/MaintenanceRecord'
import {
  at,
  decide,
  enter,
  filesOf,
  front,
  goBack,
  openTask,
  press,
  said,
  sampleOf,
  startFlow,
  storedRecord,
  toApproval,
  upload,
  waitingTask,
} from './drive'
import { sessionOf } from './drive/platform'

test('the repairer reports in the approval, and the decision waits for that to be saved', async () => {
  const mrRepairUid = Number((await sessionOf('zhouqiang')).user.id)
  const own = { mrRepairUid, mrCost: '', mrRepairFeedback: '', mrPicAfter: '', cName: '', cId: '2' }
  const { mrId } = await sampleOf(MaintenanceRecord, own)
  await startFlow(mrId, 'MaintenanceRecord')
  const page = await enter()
  await openTask(page, mrId)

  await toApproval(page)
  // Typed before leaving the approval and not typed again, so its presence in the stored record
  // proves that a draft survives goBack.
  await front(page).getByPlaceholder('工作反馈').fill('上一次的话')
  await goBack(page)
  await toApproval(page)
  await front(page).getByPlaceholder('请输入费用').fill('860')
  await press(page, /上传图片/)
  const file = await upload(await at(page, 'pageJ/Upload/callback'), '修复后.png')
  await (await at(page, 'pageJ/Task/todo')).getByText('修复后.png').waitFor()

  const json = { success: false, message: '记录已被锁定' }
  // Refuses one save; the next, made by decide further down, gets through. In between, the task
  // must still wait for zhouqiang.
  await page.route(`**${createOrUpdateMaintenanceRecord.path}`, (route) => route.fulfill({ json }), { times: 1 })
  await press(page, '通过并结束')
  const finish = await at(page, 'pageJ/Task/acceptEnd')
  await finish.getByPlaceholder('请输入审批意见').fill('已修复')
  await press(finish, '提交')
  await said(page, '记录已被锁定')
  expect(await waitingTask(mrId)).toMatchObject({ account: 'zhouqiang' })

  await goBack(page)
  await decide(page)
  // The cost typed as '860' comes back as the number 860, and the empty cName as null.
  expect(await storedRecord(MaintenanceRecord, mrId)).toMatchObject({
    ...own,
    mrCost: 860,
    mrRepairFeedback: '上一次的话',
    mrPicAfter: file.relationid,
    cName: null,
  })
  expect(await filesOf(file.relationid!)).toMatchObject([{ id: file.id }])

  await openTask(page, mrId)
  await toApproval(page)
  expect(await front(page).getByPlaceholder('请输入费用').count(), 'the part of another handler').toBe(0)
})

// Null is shown as '' and must be stored as null again; '1.2万' and '待定' are texts that a
// conversion to a number would lose.
test.concurrent.each(['1.2万', '待定', 860, null])(
  'a cost of %s that nobody touched is saved as it was read',
  async (mrCost) => {
    const mrRepairUid = (await sessionOf('zhouqiang')).user.id
    const { mrId } = await sampleOf(MaintenanceRecord, { mrRepairUid, mrCost })
    await startFlow(mrId, 'MaintenanceRecord')
    const page = await enter()
    await openTask(page, mrId)
    await toApproval(page)
    expect(await front(page).getByPlaceholder('请输入费用').inputValue()).toBe(String(mrCost ?? ''))
    // Moving through the field without typing must not count as a change.
    await front(page).getByPlaceholder('请输入费用').focus()
    await front(page).getByPlaceholder('工作反馈').fill('已修复')
    await decide(page)
    expect(await storedRecord(MaintenanceRecord, mrId)).toMatchObject({ mrCost, mrRepairFeedback: '已修复' })
  },
)
