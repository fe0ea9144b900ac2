import { expect, test, vi } from 'vitest'
import { amount, text, wan, type Env } from '@/records'
import type { Piece } from './definition'
import { editedOf, isEditable } from './editable'
import { isUnsaved, openForEditing, staysWith, takeOver } from './edited'
import { describedBy, textsOf } from './texts'

vi.mock('@/phone/store')

const env = (): Env => ({ names: {}, config: {}, query: {}, state: {} })
const lines = (...money: number[]) => money.map((cmdMoney, index) => ({ cmdId: index + 1, cmdMoney }))

const shape = { lists: { money: { id: 'cmdId' } } }

test('a record that is loaded again keeps what the handler has edited, and what both have edited is still a clash', () => {
  const on = env()
  const first = { place: '甲', day: '1', note: '', money: lines(1, 1) }
  openForEditing(first, on, shape)
  Object.assign(first, { place: '乙', money: lines(2, 1) })
  // Two lookups at the same time may both find that the handler may edit it.
  openForEditing(first, on, shape)
  expect(isUnsaved(on)).toBe(true)

  const again = { place: '丙', day: '2', note: '新', money: lines(1, 3) }
  openForEditing(again, on, shape)
  expect([isEditable(first, on), isEditable(again, on)]).toEqual([false, true])
  expect(again).toEqual({ place: '乙', day: '2', note: '新', money: lines(2, 3) })
  expect(editedOf(on)!.open).toEqual(['place'])
})

test.each([
  ['only its last author is another', { author: '乙' }, true],
  ['its lines have got new ids', { money: [{ cmdId: 7, cmdMoney: 1 }] }, true],
  ['a text is another', { day: '2' }, false],
  ['it has a line more', { money: lines(1, 1) }, false],
])('the fields keep their lines if the record is read again and %s', (_, changes, stays) => {
  const on = env()
  const record = { place: '甲', day: '1', author: '甲', money: lines(1) }
  openForEditing(record, on, { lists: { money: { id: 'cmdId', typed: ['cmdMoney'] } } })
  record.place = '丙'
  const { money } = record
  const read = { ...record, place: '甲', ...changes }
  expect(staysWith(read, editedOf(on)!, ({ place, day }: any) => [place, day])).toBe(stays)
  takeOver(read, editedOf(on)!)
  expect(record).toEqual({ ...read, place: '丙' })
  expect(record.money === money).toBe(read.money.length === 1)
})

test('a new line takes no id of the line in whose place it comes to stand', () => {
  const on = env()
  const record = { money: lines(1, 2) }
  openForEditing(record, on, shape)
  record.money = [...record.money, { cmdMoney: 9 } as any]
  takeOver(
    {
      money: [
        { cmdId: 2, cmdMoney: 2 },
        { cmdId: 3, cmdMoney: 3 },
      ],
    },
    editedOf(on)!,
  )
  expect(record.money).toEqual([{ cmdId: 2, cmdMoney: 2 }, { cmdMoney: 9 }, { cmdId: 3, cmdMoney: 3 }])
})

test('what both have changed in a list stays open, also after a lost save, while a colleague’s lines come and go', () => {
  const on = env()
  const record = { money: lines(1, 2) }
  openForEditing(record, on, shape)
  const mine = { cmdId: 2, cmdMoney: 7 }
  record.money = [mine]
  editedOf(on)!.lost = [{ record: { money: [{ ...mine }] }, time: 0 }]
  for (const added of [[{ cmdId: 3, cmdMoney: 3 }], []]) {
    takeOver({ money: [...lines(5, 9), ...added] }, editedOf(on)!)
    expect(record.money).toEqual([mine, ...added])
    expect(editedOf(on)!.open).toEqual(['money', 'money'])
  }
})

const pieces: Piece[] = [
  ['开标地点', 'place', text, { and: [' - ', 'room'] }],
  ['内部意见', 'hidden', text, { show: () => false }],
  { kind: 'made', pieces: () => [{ kind: 'section', title: '说明', pieces: [['备注：', 'note']] }] },
  { kind: 'cards', heading: '金额', rows: 'money', title: 'name', lines: [['万元：', 'cmdMoney', wan()]] },
  {
    kind: 'cards',
    heading: '分类',
    rows: 'money',
    title: (_, __, index) => index! + 1,
    lines: [['名称：', 'name', text, { and: ['：', 'cmdMoney', amount] }]],
  },
  { kind: 'panels', panels: [{ title: '3月', pieces: [['进度', 'progress']] }] },
  { kind: 'files', label: '附件', relation: 'files' },
]

test('changes are told in the words of the details, and what these don’t show is no change', () => {
  const record = {
    place: '甲',
    room: 5,
    hidden: 1,
    reads: 2,
    files: 'R1',
    note: '无',
    progress: '封顶',
    money: [{ name: '搬迁费', cmdMoney: 500 }],
  }
  expect(textsOf(pieces, record, env())).toEqual([
    ['开标地点', '甲 - 5'],
    ['备注：', '无'],
    ['金额 搬迁费', '万元：0.05'],
    ['分类', '名称：搬迁费：500'],
    ['3月 进度', '封顶'],
  ])
  const described = describedBy(pieces, env())
  const [line] = record.money
  expect([
    described({ path: ['place'], mine: '乙', theirs: null }),
    described({ path: ['money', 'cmdMoney'], line, mine: 700, theirs: 500 }),
    described({ path: ['money'], line, mine: undefined, theirs: line }),
    described({ path: ['reads'], mine: 1, theirs: 2 }),
  ]).toEqual([
    { name: '开标地点', mine: '乙', theirs: '' },
    { name: '金额 搬迁费 万元', mine: '0.07', theirs: '0.05' },
    { name: '金额 搬迁费', mine: '已删除', theirs: '万元：0.05' },
    { name: '', mine: '', theirs: '' },
  ])
})
