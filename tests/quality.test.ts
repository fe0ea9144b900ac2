import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { MaintenanceRecord } from '@/areas/maintenance/MaintenanceRecord'
import { QualityRecord } from '@/areas/quality/QualityRecord'
import { SafetyRecord } from '@/areas/quality/SafetyRecord'
import type { FileRecord } from '@/server/files'
import { address } from './app'
import {
  answerWith,
  at,
  callTo,
  decide,
  during,
  enter,
  filesOf,
  fill,
  front,
  goBack,
  openScreen,
  openTask,
  popup,
  popupWith,
  press,
  refuse,
  said,
  sampleOf,
  sentTo,
  startFlow,
  storedRecord,
  submitForm,
  toApproval,
  upload,
  waitingTask,
} from './drive'
import { sessionOf } from './drive/platform'

async function addPhoto(page: Page, name: string) {
  await press(page, '上传图片')
  await upload(await at(page, 'pageJ/Upload/callback'), name)
  await (await at(page, 'pageJ/Task/todo')).getByText(name).waitFor()
}

async function consult(page: Page, colleague: string) {
  await press(page, '发起沟通')
  await front(page).getByPlaceholder('请输入审批意见').fill('请看')
  await press(page, /选择$/)
  await popup(page).getByText(colleague).first().click()
  await press(page, '提交')
  await at(page, 'pageJ/Task/index')
}

test('a defect reaches its rectifier, and his photos the next handler', async () => {
  const page = await enter()
  await openScreen(page, `${QualityRecord.directory}/update`)
  await fill(page, QualityRecord.form!.fields, { qsrRectifyUame: '徐健' })
  await press(page, '提交')
  const submission = await at(page, `${QualityRecord.directory}/submit`)
  await press(submission, /选择人员/)
  await popupWith(page, '.name').getByText('徐健').click()
  await submission.getByPlaceholder('请输入办理意见').fill('请三日内整改')
  const sent = await during(page.waitForResponse(callTo('/submitFlow')), () => press(submission, '确认'))
  const id = sent.request().postDataJSON().file_id
  await at(page, `${QualityRecord.directory}/index`)
  expect(await waitingTask(id)).toMatchObject({ account: 'xujian' })

  await openTask(page, id)
  await toApproval(page)
  await press(page, '通过')
  await said(page, '请上传文件')
  await addPhoto(page, '修补后.png')

  // While the photos can't be saved, the task stays with the rectifier.
  const refusal = { success: false, message: '照片保存失败' }
  await page.route('**/updateRectifyPic', (route) => route.fulfill({ json: refusal }), { times: 1 })
  await press(page, '通过')
  const accept = await at(page, 'pageJ/Task/accept')
  await accept.getByPlaceholder('请输入审批意见').fill('已整改')
  await press(accept, '提交')
  await said(page, refusal.message)
  expect(await waitingTask(id)).toMatchObject({ account: 'xujian' })
  await goBack(page)
  await at(page, 'pageJ/Task/todo')

  // A look at the details loses nothing.
  await goBack(page)
  await toApproval(page)
  await front(page).getByText('修补后.png').waitFor()

  // The photos are stored and the decision is refused: the details show them too.
  await refuse(page, '**/submitFlow', '流程繁忙', { times: 1 })
  await press(page, '通过')
  await press(await at(page, 'pageJ/Task/accept'), '提交')
  await said(page, '流程繁忙')
  await goBack(page)
  await at(page, 'pageJ/Task/todo')
  await goBack(page)
  await front(page).locator('.section', { hasText: '整改后照片' }).getByText('修补后.png').waitFor()
  await toApproval(page)

  const { qsrRectifyPic, qsrRectifyPicIds } = JSON.parse((await decide(page)).condition)
  expect([qsrRectifyPic, qsrRectifyPicIds]).toEqual(Array(2).fill(expect.stringMatching(/^[\w-]{32,}$/)))

  await openTask(page, id)
  for (const [label, name] of [
    ['整改前照片', '照片.png'],
    ['整改后照片', '修补后.png'],
  ])
    await front(page).locator('.section', { hasText: label }).getByText(name!).waitFor()

  // When the photos can't be read, the screen says so and doesn't look as if there were none.
  await refuse(page, '**/getFileByFileRelationIds')
  await toApproval(page)
  await front(page).getByText('审批内容加载失败').waitFor()
  await page.unroute('**/getFileByFileRelationIds')
  await press(page, '重试')
  await front(page).getByText('修补后.png').waitFor()

  // This handler touches no photo, and one that comes just before the decision stays too.
  const photo = { name: '补拍.png', mimeType: 'image/png', buffer: Buffer.from('file') }
  const { token } = await sessionOf('demo')
  const multipart = { fileRelationId: qsrRectifyPic, files: photo }
  await page.request.post(`${address()}/fileServer/tvx/uploadFile`, { headers: { token }, multipart })
  await decide(page)
  expect(await storedRecord(QualityRecord, id)).toMatchObject({ qsrState: 7, qsrRectifyPic })
  expect(await filesOf(qsrRectifyPic)).toMatchObject([{ id: qsrRectifyPicIds }, { name: '补拍.png' }])
})

test.each(['通过', '结束沟通'])(
  'photos are kept of a handler and of a colleague who answers with "%s"',
  async (end) => {
    const { qsrId: id } = await sampleOf(QualityRecord, { qsrRectifyPic: '' })
    await startFlow(id, 'QualityRecord')
    const page = await enter()
    await openTask(page, id)
    await toApproval(page)
    await addPhoto(page, '处理人.png')
    await consult(page, '刘洋')

    await openTask(page, id, 'liuyang')
    await toApproval(page)
    await addPhoto(page, '同事.png')
    await press(page, end)
    await front(page).getByPlaceholder('请输入审批意见').fill('已补充')
    await press(page, '提交')
    await at(page, 'pageJ/Task/index')
    const { qsrRectifyPic } = await storedRecord(QualityRecord, id)
    const names = async () => (await filesOf(qsrRectifyPic)).map(({ name }) => name)
    expect(await names()).toEqual(['处理人.png', '同事.png'])

    await openTask(page, id)
    await toApproval(page)
    expect(await front(page).locator('.photos .name').allTextContents()).toEqual(['处理人.png', '同事.png'])
    await decide(page)
    expect(await storedRecord(QualityRecord, id)).toMatchObject({ qsrRectifyPic })
    expect(await names()).toEqual(['处理人.png', '同事.png'])
  },
)

test('a wrong photo is replaced, though the platform doesn’t list the better one yet', async () => {
  const { qsrId: id } = await sampleOf(QualityRecord, { qsrRectifyPic: '' })
  await startFlow(id, 'QualityRecord')
  const page = await enter()
  await openTask(page, id)
  await answerWith(page, '**/getFileByFileRelationIds', [])
  await toApproval(page)
  await addPhoto(page, '错拍.png')
  await press(page, '上传图片')
  const album = await at(page, 'pageJ/Upload/callback')
  await press(album, '移除 错拍.png')
  await upload(album, '重拍.png')
  const { qsrRectifyPic, qsrRectifyPicIds } = JSON.parse((await decide(page)).condition)
  expect(await filesOf(qsrRectifyPic)).toMatchObject([{ id: qsrRectifyPicIds, name: '重拍.png' }])
})

test.each([
  { family: QualityRecord, member: 'qsrRectifyPic', label: '整改后照片' },
  { family: MaintenanceRecord, member: 'mrPicAfter', label: '维修后图片' },
])('$label: one that was taken off is gone for the next person too', async ({ family, member, label }) => {
  const { token, user } = await sessionOf('zhouqiang')
  const relation = `after-${Date.now()}`
  const multipart = new FormData()
  multipart.append('fileRelationId', relation)
  multipart.append('files', new File(['file'], '原有.png'))
  await fetch(`${address()}/fileServer/tvx/uploadFile`, {
    method: 'POST',
    headers: { token },
    body: multipart,
  })
  const [{ id: filed }] = (await filesOf(relation)) as [FileRecord]
  const { [family.key!]: id } = await sampleOf(family, { [member]: relation, mrRepairUid: user.id })
  await startFlow(id, family.code!)
  const [page, other] = await Promise.all([enter(), enter()])
  await openTask(page, id)
  await toApproval(page)
  await addPhoto(page, '错拍.png')
  await press(page, '上传图片')
  await press(await at(page, 'pageJ/Upload/callback'), '移除 错拍.png')

  // The system ends the app for the camera.
  await page.reload()
  await front(page).waitFor()
  await openTask(page, id)
  await toApproval(page)
  await expect.poll(() => filesOf(relation)).toMatchObject([{ id: filed }])

  await press(page, '上传图片')
  const album = await at(page, 'pageJ/Upload/callback')
  await press(album, '移除 原有.png')
  await press(album, '完成')
  await at(page, 'pageJ/Task/todo')
  expect(await filesOf(relation), 'before he decides').toHaveLength(1)
  await press(page, '拒绝')
  await front(page).getByPlaceholder('请输入审批意见').fill('请重拍')
  await press(page, '提交')
  await at(page, 'pageJ/Task/index')

  expect(await filesOf(relation)).toEqual([])
  await openTask(other, id)
  await front(other).locator('.section', { hasText: label }).getByText('暂无附件').waitFor()
})

test('whoever was consulted ends that without his wrong photo, and "通过" notices that it is gone', async () => {
  const { qsrId: id } = await sampleOf(QualityRecord, { qsrRectifyPic: '' })
  await startFlow(id, 'QualityRecord')
  const [page, other] = await Promise.all([enter(), enter()])
  await openTask(page, id)
  await toApproval(page)
  await consult(page, '刘洋')
  await openTask(other, id, 'liuyang')
  await toApproval(other)
  await addPhoto(other, '错拍.png')
  await openTask(page, id)
  await toApproval(page)
  await front(page).getByText('错拍.png').waitFor()

  await press(other, '上传图片')
  const album = await at(other, 'pageJ/Upload/callback')
  await press(album, '移除 错拍.png')
  await press(album, '完成')
  await at(other, 'pageJ/Task/todo')
  await press(other, '结束沟通')
  await front(other).getByPlaceholder('请输入审批意见').fill('没有补充')
  await press(other, '提交')
  await at(other, 'pageJ/Task/index')

  await press(page, '通过')
  const accept = await at(page, 'pageJ/Task/accept')
  await accept.getByPlaceholder('请输入审批意见').fill('已整改')
  await accept.getByText('请选择联系人').click()
  await front(page).locator('.candidates button', { hasText: '刘洋' }).click()
  await goBack(page)
  await press(accept, '提交')
  await said(page, '整改后照片已被他人移除')
  await goBack(page)
  await front(page).getByText('错拍.png').waitFor({ state: 'detached' })
  await press(page, '通过')
  await said(page, '请上传文件')
})

test('photos that can never be read stay as they are when the handler goes on without them', async () => {
  const { qsrId } = await sampleOf(QualityRecord, { qsrRectifyPic: 'R1' })
  await startFlow(qsrId, 'QualityRecord')
  const page = await enter()
  const updates = sentTo(page, '/updateRectifyPic')
  await refuse(page, '**/getFileByFileRelationIds')
  await openTask(page, qsrId)
  await toApproval(page)
  await press(page, '通过并结束')
  await press(popup(page), '仍然继续')
  await front(page).getByPlaceholder('请输入审批意见').fill('现场已复查')
  await press(page, '提交')
  await at(page, 'pageJ/Task/index')
  expect([updates, await storedRecord(QualityRecord, qsrId)]).toMatchObject([[], { qsrState: 7, qsrRectifyPic: 'R1' }])
})

test('a safety record takes the evaluation item of its problem type', async () => {
  const page = await enter()
  const { directory, form } = SafetyRecord
  await openScreen(page, `${directory}/update`)
  await fill(page, form!.fields, { qstId: '施工用电' })
  expect(await front(page).locator('[data-field=qstItem] input').inputValue()).toBe('施工用电')
  const stored = await storedRecord(SafetyRecord, await submitForm(page, SafetyRecord, '保存'))
  expect(stored).toMatchObject({ qsrCategory: 1, qsrState: '0', qstItem: '06', qstName: '施工用电' })
})
