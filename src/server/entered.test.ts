import { expect, test } from 'vitest'
import { alike, madeOf } from './alike'
import { merge, quoted, type Entered } from './entered'
import { holdsLines, holdsRow } from './lines'

const lines = (...texts: string[]) => texts.map((text) => ({ lId: text[0], money: Number(text.slice(1)) }))
const nameless = (...texts: string[]) => texts.map((name) => ({ name }))

test.each<[string, Entered & { now: object }, object, paths?: string[]]>([
  [
    'what only one has changed stays, and nothing else is taken back',
    {
      read: { a: 1, b: 1, c: 1, state: 1 },
      mine: { a: 2, b: 1, c: 1, state: 1 },
      now: { a: 1, b: 3, c: 1, state: 7, d: 4 },
    },
    { a: 2, b: 3, c: 1, state: 7, d: 4 },
  ],
  [
    'a value that only looks different is no change',
    {
      read: { money: 5, day: '2026-03-05 08:30:00', lines: null },
      mine: { money: '5.00', day: '2026-03-05', lines: [] },
      now: { money: 6, day: '2026-03-09 08:30:00', lines: [{ lId: 1 }] },
    },
    { money: 6, day: '2026-03-09 08:30:00', lines: [{ lId: 1 }] },
  ],
  ['the same change by both is none', { read: { a: 1 }, mine: { a: '2' }, now: { a: 2 } }, { a: '2' }],
  [
    'different changes of one member clash',
    { read: { a: 1, b: 1 }, mine: { a: 2, b: 1 }, now: { a: 3, b: 2 } },
    { a: 2, b: 2 },
    ['a'],
  ],
  [
    'lines are told apart by their ids',
    {
      read: { l: lines('a1', 'b1', 'c1', 'd1') },
      mine: { l: [...lines('a2', 'b1', 'd1'), { money: 5 }] },
      now: { l: lines('b2', 'a1', 'c1', 'e1') },
    },
    { l: [...lines('a2', 'b2'), { money: 5 }, ...lines('e1')] },
  ],
  [
    'two changes of one line clash only in the same member',
    {
      read: { l: [{ lId: 1, a: 1, b: 1 }] },
      mine: { l: [{ lId: 1, a: 2, b: 2 }] },
      now: { l: [{ lId: 1, a: 3, b: 1 }] },
    },
    { l: [{ lId: 1, a: 2, b: 2 }] },
    ['l.a'],
  ],
  [
    'a line that one removes and another changes clashes',
    { read: { l: lines('a1', 'b1') }, mine: { l: lines('b2') }, now: { l: lines('a2') } },
    { l: lines('b2') },
    ['l', 'l'],
  ],
  [
    'lines without ids are told apart by what they hold',
    {
      read: { l: nameless('甲', '乙') },
      mine: { l: nameless('甲', '乙', '丙') },
      now: { l: nameless('丁', '甲', '乙') },
    },
    { l: nameless('甲', '乙', '丙', '丁') },
  ],
  [
    'a line that an unanswered save has stored isn’t added again',
    {
      read: { l: [] },
      mine: { l: [{ name: '甲', day: '2026-03-05' }] },
      now: {
        l: [
          { lId: 7, name: '甲', day: '2026-03-05T00:00:00' },
          { lId: 8, name: '乙', day: null },
        ],
      },
    },
    {
      l: [
        { lId: 7, name: '甲', day: '2026-03-05' },
        { lId: 8, name: '乙', day: null },
      ],
    },
  ],
])('%s', (_, { now, ...entered }, record, paths = []) => {
  const merged = merge(entered, now, { lists: { l: { id: 'lId' } } })
  expect(merged.record).toEqual(record)
  expect(merged.clashes.map(({ path }) => path.join('.'))).toEqual(paths)
})

test('a group stays together, whoever has changed it, and clashes as one', () => {
  const shape = { groups: [['pName', 'pId', 'conId']] }
  const read = { pId: 1, pName: '一', conId: '' }
  const [moved, contracted] = [
    { pId: 2, pName: '二', conId: '' },
    { ...read, conId: 9 },
  ]
  expect(merge({ read, mine: contracted }, read, shape).record).toEqual(contracted)
  const { record, clashes } = merge({ read, mine: moved }, contracted, shape, 'theirs')
  expect(record).toEqual(contracted)
  expect(clashes).toMatchObject([{ path: ['pName'], mine: '二', theirs: '一' }])
})

test('whoever works alone saves exactly what he entered', () => {
  const read = { vId: 7, day: '2026-03-05 08:30:00', lines: lines('a1'), gone: null }
  const mine = { vId: 7, day: '2026-03-05', lines: [{ money: '5' }], added: 0 }
  expect(merge({ read, mine }, structuredClone(read)).record).toEqual(mine)
})

test.each([
  ['2026-03-05', '2026-03-05T00:00:00', true],
  ['2026-03', '2026-03-01 00:00:00', true],
  ['2026-03', '2026-03-05', false],
  ['2026-03-05T08:00:00+08:00', '2026-03-05 08:00:00', true],
  [new Date(2026, 2, 5).toISOString(), '2026-03-05', true],
  ['2026/3/5 0:00:00', '2026-03-05', true],
  ['2026-03-05 08:00:00', '2026-03-05 09:00:00', false],
  ['5.50', 5.5, true],
  ['0', 0, true],
  [null, '', true],
  [[], null, true],
  [0, 5, false],
  ['01', '1', false],
  ['甲', '甲乙', false],
])('%j and %j: %j', (one, other, same) => {
  expect([alike(one, other), alike(other, one)]).toEqual([same, same])
})

test.each([
  ['2026-03-05 09:37:00', '2026-03-05T09:37:21+08:00', true],
  ['2026-03-05', '2026-03-05 09:37:21', true],
  [new Date(2026, 2, 5, 9, 37).getTime(), '2026-03-05 09:37:21', true],
  ['2026-03-05 14:00:00', '2026-03-05 09:37:21', false],
  [1.01, '1.005', true],
  [0, '', true],
  ['', '0', false],
  ['5.00', '5', true],
  [6, '5.4', false],
  ['甲\r\n乙', '甲\n乙 ', true],
  ['&lt;5&#39;&#25913;', "<5'改", true],
  [null, '甲', false],
  ['甲', '', false],
])('a server can have made %j of %j: %j', (stored, sent, can) => {
  expect(madeOf(stored, sent)).toBe(can)
})

test('a stored record is recognised by what was entered and by what was left empty, whatever the server has added', () => {
  const members = { typed: ['vName', 'vDay', 'vNote'] }
  const list = { id: 'lId', typed: ['name', 'note'] }
  const sent = { vName: '甲', vDay: '2026-03-05', vNote: '', vCode: '', lines: [{ lId: '', name: '一', note: '' }] }
  const stored = { ...sent, vId: 9, vDay: '2026-03-05T00:00:00', vNote: null, vCode: 'A-9' }
  function holding(differing: object) {
    const [held, given] = [{ ...stored, ...differing }, sent]
    return holdsLines(held.lines, given.lines, list) && holdsRow(held, given, members)
  }
  const line = { lId: 7, name: '一', note: null, lSort: 1 }
  expect(holding({ lines: [line] })).toBe(true)
  expect(holding({ lines: [{ ...line, note: '注' }] })).toBe(false)
  expect(holding({ lines: [line, line] })).toBe(false)
  expect(holding({ lines: [line], vName: null })).toBe(false)
  expect(holding({ lines: [line], vNote: '注' })).toBe(false)
})

test('a long text is quoted from where it differs', () => {
  const long = '一'.repeat(300)
  expect([quoted(`${long}甲`, `${long}乙`), quoted('甲', '乙'), quoted('')]).toEqual([
    `“...${'一'.repeat(20)}甲”`,
    '“甲”',
    '空',
  ])
})

const planned = { lists: { l: { id: 'lId', typed: ['name', 'unit', 'amount', 'note'] } } }
const lineOf = (lId: number | undefined, name: string, amount: number, note = '') => ({
  ...{ lId, name, unit: '吨', amount, note },
})
const saidBy = (lines: any[]) => lines.map(({ name, amount, note }) => `${name}${amount}${note}`).sort()

test.each([
  ['2026-03-05 施工日报', '2026-03-05 施工日报：停工'],
  ['2026-03-05', '2026-03-05 浇筑完成'],
])('%j that becomes %j is a change, and clashes with another', (one, other) => {
  expect(merge({ read: { t: one }, mine: { t: other } }, { t: one }).changed).toBe(true)
  expect(merge({ read: { t: one }, mine: { t: other } }, { t: '复工' }).clashes).toHaveLength(1)
})

test('two people who each add a line both find theirs, though the server creates all lines anew', () => {
  const read = { l: [lineOf(1, '砂', 1)] }
  const mine = { l: [lineOf(1, '砂', 1), lineOf(undefined, '石', 2)] }
  const { record, clashes } = merge({ read, mine }, { l: [lineOf(11, '砂', 1), lineOf(12, '泥', 3, '急')] }, planned)
  expect([saidBy(record.l), clashes]).toEqual([['石2', '泥3急', '砂1'].sort(), []])
})

test('what is entered in a line doesn’t get into another that a colleague has put in its place', () => {
  const read = { l: [lineOf(1, '砂', 1), lineOf(2, '石', 2)] }
  const mine = { l: [lineOf(1, '砂', 1), lineOf(2, '石', 9)] }
  const { record, clashes } = merge({ read, mine }, { l: [lineOf(11, '砂', 1), lineOf(12, '泥', 2)] }, planned)
  expect(clashes.length || !saidBy(record.l).includes('泥9')).toBeTruthy()
})
