import { beforeEach, expect, test, vi } from 'vitest'
import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import type { Screen } from '@/navigation'
import { store } from '@/phone/store'
import { getApproveList, getTemplatebyfileid, Settingapprovalstatus } from '@/server/api/flow'
import { currentUser } from '@/server/api/organisation'
import { Cancelled, NoAnswer, NotSent, Refusal } from '@/server/errors'
import { answered, confirmed } from '@/ui/confirmed'
import { family, input, type Family } from '../index'
import type { FormDefinition } from './definition'
import { draftOf } from './drafts'
import { useForm } from './useForm'

vi.mock('@/phone/store')
vi.mock('@/ui/confirmed')
vi.mock('@/server/api/flow')
vi.mock('@/server/api/organisation')
vi.mock('@/server/dictionary')

const refused = new Refusal('不行')
const template = (tNeedflow: number) => ({ filetemplate: { tId: 't', tCode: 'Visa', tName: '签证', tNeedflow } }) as any

const save = vi.fn()
const load = vi.fn()
const screen = {
  query: {},
  path: 'x/Visa/update',
  open: vi.fn(),
  returnTo: vi.fn(),
  on: vi.fn(),
  outdate: vi.fn(),
  write: (send: () => unknown) => send(),
  pause: async () => {},
}

const project = input.project()
const Visa = family({
  directory: 'x/Visa',
  name: '签证',
  code: 'Visa',
  key: 'vId',
  form: {
    save: save as any,
    fields: [
      project,
      input.contract('合同', { conName: 'conName', conId: 'conId' }),
      input.section('标段', { secName: 'secName' }),
      input.text('名称', 'vName'),
      input.day('日期', 'vDate'),
    ],
    initial: { secName: '' },
    edit: { load: load as any },
  },
})

async function open(query = {}, change = false, own: Partial<FormDefinition> = {}, list?: Family['list']) {
  const edition = { ...Visa, list, form: { ...Visa.form!, ...own } }
  let form!: ReturnType<typeof useForm>
  const setup = () => ((form = useForm(edition, { ...screen, query } as unknown as Screen, change)), () => null)
  await renderToString(createSSRApp({ setup }))
  return form
}

beforeEach(() => {
  vi.resetAllMocks()
  vi.mocked(getTemplatebyfileid).mockResolvedValue(template(0))
  vi.mocked(currentUser).mockResolvedValue({ cId: '1' } as any)
  load.mockImplementation(async ({ vId }) => ({ vId }))
})

test('another project clears its contract and nothing else; the same one clears nothing', async () => {
  const { record, take } = await open({
    pars: JSON.stringify({
      pId: '1',
      pName: '甲',
      conId: '7',
      conName: '合同七',
      secName: '一标段',
      vName: '增加桩基',
    }),
  })
  take(project as any, { pId: '1', pName: '甲' })
  expect(record.conId).toBe('7')
  take(project as any, { pId: '2', pName: '乙' })
  expect(record).toMatchObject({ pId: '2', pName: '乙', secName: '', vName: '增加桩基' })
  expect(record).not.toHaveProperty('conId')
  expect(record).not.toHaveProperty('conName')
})

test('a form that sends unmade choices as empty texts still does so after the project has cleared them', async () => {
  const { record, take } = await open({}, false, { emptyChoices: true })
  take(project as any, { pId: '1', pName: '甲' })
  expect(record).toMatchObject({ conId: '', conName: '' })
})

test('one press saves once, and after a refused second call the next press goes on with the same record', async () => {
  const { submit, enter } = await open()
  save.mockResolvedValue('42')
  vi.mocked(Settingapprovalstatus).mockRejectedValueOnce(refused).mockResolvedValueOnce(null)

  await expect(Promise.all([submit(), submit()])).rejects.toThrow('不行')
  expect(save).toHaveBeenCalledTimes(1)
  expect(save.mock.calls[0]![0]).not.toHaveProperty('vId')
  expect(screen.returnTo).not.toHaveBeenCalled()

  enter('vName', '增加桩基')
  save.mockRejectedValueOnce(refused)
  await expect(submit()).rejects.toThrow('不行')
  expect(Settingapprovalstatus).toHaveBeenCalledTimes(1)

  await submit()
  expect(save).toHaveBeenCalledTimes(3)
  expect(save).toHaveBeenLastCalledWith(expect.objectContaining({ vId: '42', vName: '增加桩基' }))
  expect(Settingapprovalstatus).toHaveBeenLastCalledWith({ fileid: '42', filestatus: 7 })
  expect(screen.returnTo).toHaveBeenCalledWith('./index', undefined)
})

test('a company that a lost network kept back is asked for before the record is saved', async () => {
  vi.mocked(currentUser).mockRejectedValueOnce(new NoAnswer())
  const { save: draft } = await open()
  save.mockResolvedValue('44')
  await draft()
  expect(save.mock.calls[0]![0]).toHaveProperty('cId', '1')
})

test('nothing is submitted until the template has said whether a flow is needed', async () => {
  vi.mocked(getTemplatebyfileid)
    .mockRejectedValueOnce(refused)
    .mockResolvedValueOnce({} as any)
    .mockResolvedValueOnce({ filetemplate: {} } as any)
    .mockResolvedValue(template(1))
  const { submit, save: draft } = await open()
  await expect(submit()).rejects.toThrow('流程模板')
  await expect(submit()).rejects.toThrow('流程模板')
  expect(save).not.toHaveBeenCalled()

  await submit()
  expect(save).not.toHaveBeenCalled()
  expect(screen.open).toHaveBeenCalledWith(
    './submit',
    expect.objectContaining({ pars: expect.objectContaining({ tCode: 'Visa', cId: '1' }) }),
  )

  save.mockResolvedValue('43')
  await draft()
  expect(Settingapprovalstatus).not.toHaveBeenCalled()
})

test.each(['record', 'template'])(
  'a change keeps the stored company and takes the current template when the %s comes last',
  async (last) => {
    const late = (name: string, answer: unknown) =>
      new Promise<any>((resolve) => setTimeout(resolve, name === last ? 20 : 5, answer))
    load.mockImplementation(() =>
      late('record', { vId: '7', vDate: '2024-03-05 08:30:00', cId: '9', tId: 'old', vCreateUid: 'x' }),
    )
    vi.mocked(getTemplatebyfileid).mockImplementation(() => late('template', template(0)))
    const { record, loaded, save: keep } = await open({ entityID: '7' }, true)
    await expect.poll(() => loaded.value && record.tCode).toBe('Visa')
    save.mockResolvedValue('7')
    await keep()
    expect(load).toHaveBeenCalledWith({ vId: '7' })
    expect(save.mock.calls[0]![0]).toMatchObject({ vId: '7', vDate: '2024-03-05', cId: '9', tId: 't', vCreateUid: 'x' })
  },
)

test('a new record whose answer was lost is sent again only with consent', async () => {
  const form = await open()
  save.mockRejectedValueOnce(new NoAnswer()).mockResolvedValue('45')
  await expect(form.save()).rejects.toThrow()

  vi.mocked(answered).mockResolvedValueOnce(undefined).mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  await expect(form.submit()).rejects.toThrow(Cancelled)
  expect(screen.open).not.toHaveBeenCalled()
  await expect(form.submit()).rejects.toThrow(Cancelled)
  expect(screen.open).toHaveBeenCalledWith('./index', undefined)
  expect(save).toHaveBeenCalledTimes(1)
  await form.save()
  expect(save).toHaveBeenCalledTimes(2)
})

test.each([
  ['arrived', { vName: '甲', vDate: '2026-03-05T00:00:00', vCreateTime: new Date().toISOString() }, '46'],
  ['is another', { vName: '甲二', vDate: '2026-03-05', vCreateTime: new Date().toISOString() }, undefined],
  ['is an older one', { vName: '甲', vDate: '2026-03-05', vCreateTime: '2026-03-05 08:00:00' }, undefined],
])('after a lost answer the list tells that a record %s', async (_, row, id) => {
  const rows = vi.fn().mockResolvedValue([{ vId: '46', ...row }])
  load.mockImplementation(async () => ({ vId: '46', ...row }))
  const form = await open({}, false, {}, { load: rows as any, title: '', lines: [] })
  Object.assign(form.record, { vName: '甲', vDate: '2026-03-05' })
  save.mockRejectedValueOnce(new NoAnswer()).mockResolvedValue('46')
  await expect(form.save()).rejects.toThrow()
  form.enter('vName', '乙')
  if (!id) return expect(form.save()).rejects.toThrow(Cancelled)
  await form.save()
  expect(save).toHaveBeenLastCalledWith(expect.objectContaining({ vId: id, vName: '乙' }))
  expect(answered).not.toHaveBeenCalled()
})

test('an earlier record that looks the same is not taken for the one whose answer was lost', async () => {
  const row = { vId: 50, vName: '甲', vCreateTime: new Date().toISOString() }
  const list = { load: vi.fn().mockResolvedValue([row]) as any, title: '', lines: [] }
  load.mockResolvedValue(row)
  const kept: Record<string, unknown> = {}
  vi.mocked(store.get).mockImplementation((key) => kept[key])
  vi.mocked(store.set).mockImplementation((key, value) => void (kept[key] = value))
  save.mockResolvedValueOnce('50').mockRejectedValue(new NoAnswer())
  const [earlier, later] = [await open({}, false, {}, list), await open({}, false, {}, list)]
  for (const { record } of [earlier, later]) record.vName = '甲'
  await earlier.save()
  await expect(later.save()).rejects.toThrow(NoAnswer)
  await expect(later.save()).rejects.toThrow(Cancelled)
  expect(answered).toHaveBeenCalledTimes(1)
})

test('a record is known by its files on any tab, even if nothing tells when it was created', async () => {
  const row = { vId: '52', vName: '甲', fileRelationId: 'photos' }
  const tabs = [
    ['待办', { load: vi.fn().mockResolvedValue([{ qId: '1' }]) as any }],
    ['已办', {}],
  ] as any
  const list = { load: vi.fn().mockResolvedValue([row]) as any, title: '', lines: [], tabs }
  load.mockResolvedValue(row)
  const form = await open({}, false, { fields: [input.text('名称', 'vName'), input.attachments()] }, list)
  Object.assign(form.record, { vName: '甲', fileRelationId: 'photos' })
  save.mockRejectedValueOnce(new NoAnswer())
  await expect(form.save()).rejects.toThrow(NoAnswer)
  await form.save()
  expect(save).toHaveBeenCalledTimes(1)
})

test('nobody is asked about a record that was refused or never left, and what is saved is not saved again', async () => {
  const { submit } = await open()
  save.mockRejectedValueOnce(new NotSent()).mockRejectedValueOnce(refused).mockResolvedValue('46')
  vi.mocked(Settingapprovalstatus).mockRejectedValueOnce(refused).mockResolvedValue(null)
  for (let press = 0; press < 3; press++) await expect(submit()).rejects.toThrow()
  await submit()
  expect(confirmed).not.toHaveBeenCalled()
  expect(save).toHaveBeenCalledTimes(3)
  expect(Settingapprovalstatus).toHaveBeenLastCalledWith({ fileid: '46', filestatus: 7 })
})

test('a record that may be approved already is changed only with consent', async () => {
  const form = await open()
  save.mockResolvedValue('48')
  vi.mocked(Settingapprovalstatus).mockRejectedValueOnce(new NoAnswer())
  await expect(form.submit()).rejects.toThrow(NoAnswer)
  form.record.vName = '改过'
  await expect(form.save()).rejects.toThrow(Cancelled)
  expect(answered).toHaveBeenCalledTimes(1)
  vi.mocked(getApproveList).mockResolvedValue([{}] as any)
  await form.save()
  expect(screen.returnTo).toHaveBeenCalledWith('./index', undefined)
  expect(save).toHaveBeenCalledTimes(1)
})

test.each([null, '', true])('a save that answers %j for an id is not approved, nor sent again unasked', async (id) => {
  const { submit } = await open()
  save.mockResolvedValue(id)
  await expect(submit()).rejects.toThrow('没有返回记录编号')
  await expect(submit()).rejects.toThrow(Cancelled)
  expect(save).toHaveBeenCalledTimes(1)
  expect(Settingapprovalstatus).not.toHaveBeenCalled()
})

test.each([true, { vId: '53' }])('a record is submitted at once after a save that answers %j', async (answer) => {
  const row = { vId: '53', vName: '甲', vCreateTime: new Date().toISOString() }
  load.mockResolvedValue(row)
  const list = { load: vi.fn().mockResolvedValue(answer === true ? [row] : []) as any, title: '', lines: [] }
  const { submit, enter } = await open({}, false, {}, list)
  enter('vName', '甲')
  save.mockResolvedValue(answer)
  vi.mocked(Settingapprovalstatus).mockResolvedValue(null)
  await submit()
  expect(Settingapprovalstatus).toHaveBeenCalledWith({ fileid: '53', filestatus: 7 })
})

test('a second save names the lines that the first one has created', async () => {
  const stored = vi.fn().mockResolvedValue([
    { lId: '8', lName: '乙' },
    { lId: '9', lName: '甲', lDay: '2026-03-05 00:00:00' },
  ])
  const lines = input.rows('清单', 'lines', { fields: [], lines: [], stored: ['lId', stored] })
  const { submit, enter } = await open({}, false, { fields: [lines] })
  const first = { lId: '', lName: '甲', lDay: '2026-03-05' }
  enter('lines', [first, { lId: '', lName: '乙', lDay: '' }])
  save.mockResolvedValue('49')
  vi.mocked(Settingapprovalstatus).mockRejectedValue(refused)
  await expect(submit()).rejects.toThrow()

  // The second line is deleted and two are added.
  enter('lines', [first, { lId: '', lName: '丙' }, { lId: '', lName: '丁' }])
  await expect(submit()).rejects.toThrow()
  expect(stored).toHaveBeenCalledWith('49')
  expect(save.mock.calls[1]![0].lines.map(({ lId, lName }: any) => lId + lName)).toEqual(['9甲', '丙', '丁'])
})

test('a record that has gone to approval is neither opened for a change nor saved', async () => {
  const list = { load: load as any, title: '', lines: [], canChange: ({ vState }: any) => vState === 0 }
  load.mockResolvedValueOnce({ vId: '7', vState: 1 }).mockResolvedValueOnce({ vId: '7', vState: 0 })
  const late = await open({ entityID: '7' }, true, {}, list)
  await expect.poll(() => late.problem.value).toContain('状态已经改变')
  expect([late.loaded.value, screen.outdate.mock.calls.length]).toEqual([false, 1])

  const form = await open({ entityID: '7' }, true, {}, list)
  await expect.poll(() => form.loaded.value).toBe(true)
  load.mockResolvedValueOnce({ vId: '7', vState: 1 })
  await expect(form.save()).rejects.toThrow('状态已经改变')
  expect(save).not.toHaveBeenCalled()
})

test('a change is laid on the record as it is by then, and only what both have changed is asked about', async () => {
  const stored = { vId: '7', vName: '甲', vDate: '2026-03-05 08:30:00', conId: '1', wrState: 0 }
  load.mockResolvedValue(stored)
  const form = await open({ entityID: '7' }, true)
  await expect.poll(() => form.loaded.value).toBe(true)
  form.enter('vName', '乙')
  save.mockResolvedValue('7')

  load.mockResolvedValue({ ...stored, vDate: '2026-03-09', conId: '2' })
  await form.save()
  expect(confirmed).not.toHaveBeenCalled()
  expect(save).toHaveBeenLastCalledWith(expect.objectContaining({ vName: '乙', vDate: '2026-03-09', conId: '2' }))

  form.enter('vName', '丙')
  load.mockResolvedValue({ ...stored, vName: '丁', wrState: 7 })
  await expect(form.save()).rejects.toThrow(Cancelled)
  vi.mocked(confirmed).mockResolvedValue(true)
  vi.mocked(answered).mockResolvedValueOnce(undefined).mockResolvedValueOnce(false)
  await expect(form.save()).rejects.toThrow(Cancelled)
  expect(vi.mocked(answered).mock.calls[0]![0].message).toBe('名称：您的是“丙”，他人的是“丁”')
  await form.save()
  expect(form.record).toMatchObject({ vName: '丁', wrState: 7 })
  expect(save).toHaveBeenCalledTimes(1)
})

test('a change sends no state that the server has not named, though a new record begins with one', async () => {
  const list = { load: load as any, title: '', lines: [], state: 'state' }
  const form = await open({ entityID: '7' }, true, { initial: { state: 7 } }, list)
  await expect.poll(() => form.loaded.value).toBe(true)
  form.enter('vName', '乙')
  save.mockResolvedValue('7')
  await form.save()
  expect(save.mock.calls[0]![0]).toMatchObject({ vId: '7', vName: '乙' })
  expect(save.mock.calls[0]![0]).not.toHaveProperty('state')
})

test('without a flow a state is a value like any other', async () => {
  const own = { fields: [input.text('文件状态', 'vState')], withoutFlow: { confirm: '确认' } }
  load.mockResolvedValueOnce({ vId: '7', vState: '可用' }).mockResolvedValue({ vId: '7', vState: '禁用' })
  const form = await open({ entityID: '7' }, true, own)
  await expect.poll(() => form.loaded.value).toBe(true)
  form.enter('vState', '禁用')
  save.mockRejectedValueOnce(new NoAnswer()).mockResolvedValue('7')
  await expect(form.save()).rejects.toThrow(NoAnswer)
  form.enter('vState', '可用')
  await form.save()
  expect(save).toHaveBeenLastCalledWith(expect.objectContaining({ vState: '可用' }))
  expect(confirmed).not.toHaveBeenCalled()
})

test('the values that a component enters are merged one by one', async () => {
  const stored = { vId: '7', vStart: '2026-03-01', vEnd: '2026-03-05' }
  load.mockResolvedValueOnce(stored).mockResolvedValue({ ...stored, vStart: '2026-03-02', vEnd: '2026-03-09' })
  const span = input.component({}, { label: '工期：', initial: { vStart: '', vEnd: '' } })
  const form = await open({ entityID: '7' }, true, { fields: [span] })
  await expect.poll(() => form.loaded.value).toBe(true)
  form.record.vEnd = '2026-03-08'
  save.mockResolvedValue('7')
  vi.mocked(answered).mockResolvedValue(true)
  await form.save()
  expect(vi.mocked(answered).mock.calls[0]![0].message).toBe('工期：您的是“2026-03-08”，他人的是“2026-03-09”')
  expect(save).toHaveBeenCalledWith(expect.objectContaining({ vStart: '2026-03-02', vEnd: '2026-03-08' }))
})

test('a record that was approved before its submission was lost does not count as submitted', async () => {
  load.mockResolvedValueOnce({ vId: '7', wrState: 0 }).mockResolvedValue({ vId: '7', wrState: 7 })
  const form = await open({ entityID: '7' }, true)
  await expect.poll(() => form.loaded.value).toBe(true)
  save.mockResolvedValue('7')
  vi.mocked(confirmed).mockResolvedValue(true)
  vi.mocked(Settingapprovalstatus).mockRejectedValue(new NoAnswer())
  await expect(form.submit()).rejects.toThrow(NoAnswer)
  await expect(form.submit()).rejects.toThrow(Cancelled)
  expect(answered).toHaveBeenCalledTimes(1)
  expect(screen.returnTo).not.toHaveBeenCalled()
})

test('what was typed into a change is there after a restart, whatever has become of the record', async () => {
  load.mockRejectedValue(refused)
  draftOf('restored').read = { vId: '7', vName: '甲' }
  const { loaded, record } = await open({ entityID: '7', draft: 'restored', pars: '{"vId":"7","vName":"乙"}' }, true)
  expect([loaded.value, record.vName]).toEqual([true, '乙'])
})

test('a press that still waits for a lookup is given up by going back', async () => {
  let answer!: (found: any) => void
  vi.mocked(getTemplatebyfileid).mockReturnValue(new Promise((resolve) => (answer = resolve)))
  const { submit, stop, busy } = await open()
  const pressed = submit()
  expect(busy.value).toBe('submit')
  stop()
  expect(busy.value).toBeUndefined()
  answer(template(0))
  await expect(pressed).rejects.toThrow(Cancelled)
  expect(save).not.toHaveBeenCalled()
})

test('nobody is asked about a change that was given up while the record was read again', async () => {
  load.mockResolvedValueOnce({ vId: '7', vName: '甲' })
  const form = await open({ entityID: '7' }, true)
  await expect.poll(() => form.loaded.value).toBe(true)
  form.enter('vName', '乙')
  load.mockImplementation(async () => (form.stop(), { vId: '7', vName: '丙' }))
  await expect(form.save()).rejects.toThrow(Cancelled)
  expect(answered).not.toHaveBeenCalled()
})

test.each([null, {}, { vName: '没有编号' }])('a change form that reads %j has no record', async (stored) => {
  load.mockResolvedValue(stored)
  const { loaded, problem } = await open({ entityID: '7' }, true)
  await expect.poll(() => problem.value).toBe('没有找到要修改的记录')
  expect(loaded.value).toBe(false)
})

test('a form without flow starts from its query, sends only its own, and returns where it says', async () => {
  const form = await open({ list: '{"eaId":"3","eaCode":"A-3"}' }, false, {
    fields: [input.number('金额', 'vMoney', { asNumber: true })],
    initial: { vState: 0 },
    creator: false,
    withoutFlow: { confirm: '确认' },
    start: ({ list }) => ({ eaId: JSON.parse(list!).eaId, _queued: JSON.parse(list!) }),
    returnTo: ({ eaId, vId }) => ({ path: './create', query: { eaId, vId } }),
  })
  await expect.poll(() => form.loaded.value).toBe(true)
  expect(form.touched()).toBe(false)
  save.mockResolvedValue('47')
  await form.save()
  expect(save).toHaveBeenCalledWith({ eaId: '3', vState: 0, vMoney: 0 })
  expect(getTemplatebyfileid).not.toHaveBeenCalled()
  expect(screen.returnTo).toHaveBeenCalledWith('./create', { eaId: '3', vId: '47' })
})

test('rules run from top to bottom, each for its own button and on its own member', async () => {
  const { check, errors, enter, record } = await open({}, false, {
    fields: [
      input.attachments('照片', { required: '请上传', checkedOn: 'save' }),
      input.text('联系单', '_clName', { required: '请选择', checks: 'clId', after: (record) => (record.clId = '5') }),
      input.text('原因', 'vReason', { rules: [{ test: (reason, { clId }) => !clId || !!reason, message: '请说明' }] }),
    ],
  })
  expect(check('save')).toMatchObject({ label: '照片' })
  expect(check('submit')).toMatchObject({ label: '联系单' })
  record._clName = '一号'
  expect(check('submit')).toMatchObject({ label: '联系单' })
  enter('_clName', '二号')
  check('submit')
  expect(errors).toEqual({ vReason: '请说明' })
})

test('a field that another one fills loses its message', async () => {
  const { check, errors, enter } = await open({}, false, {
    fields: [
      input.text('联系单', 'clName', { after: (record, name) => (record.vName = name) }),
      input.text('名称', 'vName', { required: '名称不能为空' }),
      input.text('原因', 'vReason', { required: '原因不能为空' }),
    ],
  })
  check()
  enter('clName', '一号')
  await expect.poll(() => errors).toEqual({ vReason: '原因不能为空' })
})
