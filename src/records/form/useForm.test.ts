import { beforeEach, expect, test, vi } from 'vitest'
import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import type { Screen } from '@/navigation'
import { getTemplatebyfileid, Settingapprovalstatus } from '@/server/api/flow'
import { getUserInfoById } from '@/server/api/organisation'
import { NoAnswer } from '@/server/errors'
import { family, input } from '../index'
import { useForm } from './useForm'

vi.mock('@/phone/network')
vi.mock('@/phone/store')
vi.mock('@/ui/confirmed')
vi.mock('@/server/api/flow')
vi.mock('@/server/api/organisation')
vi.mock('@/server/dictionary')

const done = (data?: unknown) => ({ success: true, data }) as any
const refused = { success: false, message: '不行' } as any
const template = (tNeedflow: number) => done({ filetemplate: { tId: 't', tCode: 'Visa', tName: '签证', tNeedflow } })

const save = vi.fn()
const load = vi.fn()
const screen = { query: {}, path: 'x/Visa/update', open: vi.fn(), returnTo: vi.fn(), on: vi.fn() }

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

async function open(query = {}, change = false) {
  let form!: ReturnType<typeof useForm>
  const setup = () => ((form = useForm(Visa, { ...screen, query } as unknown as Screen, change)), () => null)
  await renderToString(createSSRApp({ setup }))
  return form
}

beforeEach(() => {
  vi.clearAllMocks()
  vi.mocked(getTemplatebyfileid).mockResolvedValue(template(0))
  vi.mocked(getUserInfoById).mockResolvedValue(done({ cId: '1' }))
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

test('one press saves once, and after a refused second call the next press goes on with the same record', async () => {
  const { submit, enter } = await open()
  save.mockResolvedValue(done('42'))
  vi.mocked(Settingapprovalstatus).mockResolvedValueOnce(refused).mockResolvedValueOnce(done())

  await expect(Promise.all([submit(), submit()])).rejects.toThrow('不行')
  expect(save).toHaveBeenCalledTimes(1)
  expect(save.mock.calls[0]![0]).not.toHaveProperty('vId')
  expect(screen.returnTo).not.toHaveBeenCalled()

  enter('vName', '增加桩基')
  await submit()
  expect(save.mock.calls[1]![0]).toHaveProperty('vId', '42')
  expect(Settingapprovalstatus).toHaveBeenLastCalledWith({ fileid: '42', filestatus: 7 })
  expect(screen.returnTo).toHaveBeenCalledWith('./index')
})

test('a company that a lost network kept back is asked for before the record is saved', async () => {
  vi.mocked(getUserInfoById).mockRejectedValueOnce(new NoAnswer())
  const { save: draft } = await open()
  save.mockResolvedValue(done('44'))
  await draft()
  expect(save.mock.calls[0]![0]).toHaveProperty('cId', '1')
})

test('nothing is submitted until the template has said whether a flow is needed', async () => {
  vi.mocked(getTemplatebyfileid)
    .mockResolvedValueOnce(refused)
    .mockResolvedValueOnce(done({}))
    .mockResolvedValue(template(1))
  const { submit, save: draft } = await open()
  await expect(submit()).rejects.toThrow('流程模板')
  expect(save).not.toHaveBeenCalled()

  await submit()
  expect(save).not.toHaveBeenCalled()
  expect(screen.open).toHaveBeenCalledWith(
    './submit',
    expect.objectContaining({ pars: expect.objectContaining({ tCode: 'Visa', cId: '1' }) }),
  )

  save.mockResolvedValue(done('43'))
  await draft()
  expect(Settingapprovalstatus).not.toHaveBeenCalled()
})

test.each(['record', 'template'])(
  'a change keeps the stored company and takes the current template when the %s comes last',
  async (last) => {
    const late = (name: string, answer: unknown) =>
      new Promise<any>((resolve) => setTimeout(resolve, name === last ? 20 : 5, answer))
    load.mockImplementation(() =>
      late('record', done({ vId: '7', vDate: '2024-03-05 08:30:00', cId: '9', tId: 'old', vCreateUid: 'x' })),
    )
    vi.mocked(getTemplatebyfileid).mockImplementation(() => late('template', template(0)))
    const { record, loaded, save: keep } = await open({ entityID: '7' }, true)
    await vi.waitFor(() => expect(loaded.value && record.tCode).toBe('Visa'))
    save.mockResolvedValue(done('7'))
    await keep()
    expect(load).toHaveBeenCalledWith({ vId: '7' })
    expect(save.mock.calls[0]![0]).toMatchObject({ vId: '7', vDate: '2024-03-05', cId: '9', tId: 't', vCreateUid: 'x' })
  },
)
