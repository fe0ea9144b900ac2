import { beforeEach, expect, test, vi } from 'vitest'
import dayjs from 'dayjs'
import { noteShown } from '../list/seen'
import { family, input } from '../index'
import type { Row } from '../types'
import { findFiled } from './lost'

vi.hoisted(() => (process.env.TZ = 'Asia/Shanghai'))
vi.mock('@/phone/store')
vi.mock('@/server/dictionary')

const pressed = new Date('2026-03-05T10:00:00').getTime()
const after = (seconds: number) => dayjs(pressed + seconds * 1000).format('YYYY-MM-DD HH:mm:ss')

const list = vi.fn()
const load = vi.fn()
const Visa = family({
  directory: 'x/Visa',
  name: '签证',
  code: 'Visa',
  key: 'vId',
  list: { load: list as any, title: 'vName', lines: [], search: 'pName' },
  details: { load: load as any, pieces: [] },
  form: {
    save: vi.fn() as any,
    fields: [
      input.project(),
      input.text('名称', 'vName'),
      input.area('说明', 'vNote'),
      input.rows('清单', 'lines', {
        fields: [input.text('材料', 'lName'), input.number('数量', 'lAmount')],
        lines: [],
      }),
      input.attachments(),
    ],
  },
})

const sent = {
  ...{ pName: '滨江', pId: 'P1', vName: '甲', vNote: '三层', fileRelationId: '', fileIds: '', vState: '' },
  ...{ vCreateUid: 'U1', vCreateUname: '张三', lines: [{ lName: '砂', lAmount: '1' }] },
}
const withFiles = { ...sent, fileRelationId: 'R1', fileIds: 'F1' }
/** As the server holds it. */
const stored = { ...sent, vId: 'V1', vState: 0, fileRelationId: null, vCreateTime: after(1) }

/** What the lists and the details say. A list finds its rows by the project's name, ten on a page unless more are asked for. */
function platform(rows: Row[], details: (row: Row) => Row | null = (row) => row) {
  list.mockImplementation(async ({ page = 1, size = 10, pName = '' }: Row) =>
    rows.filter((row) => !pName || row.pName === pName).slice((page - 1) * size, page * size),
  )
  load.mockImplementation(async ({ vId }: Row) => details(rows.find((row) => row.vId === vId)!))
}

const find = (record: Row = sent, load = Visa.list!.load) =>
  findFiled({
    family: { ...Visa, list: { ...Visa.list!, load } },
    lost: [{ record, time: pressed }],
    query: {},
    isOther: (id) => id === 'mine',
    screen: { pause: (time: number) => new Promise<void>((end) => setTimeout(end, time)) } as any,
  })

beforeEach(() => {
  vi.useFakeTimers({ now: pressed + 4000, shouldAdvanceTime: true })
  return () => vi.useRealTimers()
})

test.each<[string, Row, Row?]>([
  ['as it was sent', {}],
  ['beside times of other records', { conCreateTime: '2020-01-01 00:00:00' }],
  ['without a member that was typed', { vNote: null }],
  ['without its lines', { lines: undefined }],
  ['with lines that lack a member', { lines: [{ lName: '砂' }] }],
  ['by its files alone', { vName: '改过', vCreateTime: null, fileRelationId: 'R1' }, withFiles],
  ['without the relation of its files', {}, withFiles],
  ['whole, on a phone whose clock is ahead', { vCreateTime: after(-600) }],
])('a record that has arrived is known %s', async (_, said, record) => {
  platform([{ ...stored, ...said }])
  expect(await find(record)).toMatchObject({ id: 'V1' })
})

test.each<[string, Row, Row?]>([
  ['that is older', { vCreateTime: after(-3600) }],
  ['of a colleague', { vCreateUid: 'U2', vCreateUname: '李四' }],
  ['that was filed on this phone', { vId: 'mine' }],
  ['with another text', { vName: '乙' }],
  ['with a text where none was sent', {}, { ...sent, vNote: '' }],
  ['with another line', { lines: [{ lName: '石' }] }],
  ['with files of its own', { fileRelationId: 'R2' }, withFiles],
  ['that may differ in what is left out, from just before', { vNote: null, vCreateTime: after(-20) }],
  ['that may be a colleague’s', { vNote: null, vCreateUid: null, vCreateUname: null }],
  ['of which only the project is known', { vNote: null, vName: null, lines: null }],
  ['without a time', { vCreateTime: null }],
  ['of the same day', { vCreateTime: '2026-03-05' }],
])('a record %s is never taken for the one that was sent', async (_, said, record) => {
  platform([{ ...stored, ...said }])
  expect(await find(record)).toBeUndefined()
})

test.each<[string, string[], Row, string | undefined]>([
  ['above one that was there before', ['V2'], { vCreateTime: null }, 'V1'],
  ['there, and its time is that of Greenwich', ['V2'], { vCreateTime: after(1 - 8 * 3600) }, 'V1'],
  ['below all that was there before', ['V0'], { vCreateTime: null }, undefined],
  ['where it was before', ['V1', 'V2'], {}, undefined],
])('a list that was open before the save tells a record’s age: it stands %s', async (_, before, said, id) => {
  const load = vi.fn() as any
  vi.setSystemTime(pressed - 60_000)
  noteShown(
    load,
    before.map((vId) => ({ vId })),
    'vId',
    false,
  )
  vi.setSystemTime(pressed + 4000)
  platform([
    { vId: 'V0', pName: '城东' },
    { ...stored, ...said },
    { vId: 'V2', pName: '城东' },
  ])
  load.mockImplementation(list)
  expect((await find(sent, load))?.id).toBe(id)
})

test('a record on a later page of its list is found by a search', async () => {
  const others = Array.from({ length: 40 }, (_, index) => ({ vId: `O${index}`, pName: index % 2 ? '滨江' : '城东' }))
  platform([...others, stored])
  expect(await find()).toMatchObject({ id: 'V1' })
})

test('nobody waits for ever', async () => {
  list.mockReturnValue(new Promise(() => {}))
  const silent = find()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await silent).toBeUndefined()
})
