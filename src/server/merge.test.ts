import { expect, test } from 'vitest'
import { justRead, merge as mergeKnown, type Entered, type Shape, type Winner } from './entered'

type Row = Record<string, any>

/** What he has read, and what his screen holds by now. Further members say what else is known. */
type Given = Pick<Entered, 'read' | 'mine'> & Partial<Entered>
const merge = (given: Given, now: Row, shape?: Shape, winner?: Winner) =>
  mergeKnown({ ...justRead(given.read), ...given }, now, shape, winner)

/** He has saved this, and no answer has come since. */
const saved = (held: Row) => ({ held })
/** A save that may have arrived. */
const lost = (record: Row) => ({ lost: [{ record, time: 0 }] })

const lines = (...texts: string[]) => texts.map((text) => ({ lId: text[0], money: Number(text.slice(1)) }))
const nameless = (...texts: string[]) => texts.map((name) => ({ name }))

const shape = {
  groups: [
    ['relation', 'ids'],
    ['pId', 'conId'],
  ],
  untold: ['ids'],
  lists: { l: { id: 'lId' }, typed: { id: 'lId', typed: ['name', 'amount', 'note'] }, plain: {}, empty: {} },
}

/** What becomes of the merged record: it has to be saved, the server holds it already, or he is asked about members. */
type Fate = 'save' | 'held' | `ask: ${string}`

test.each<[string, Given & { now: Row }, Row, Fate]>([
  // Two people change the same record.
  [
    'what only one has changed stays, and nothing else is taken back',
    {
      read: { a: 1, b: 1, c: 1, state: 1, l: lines('a1') },
      mine: { a: 2, b: 1, c: 1, state: 1, l: lines('a1') },
      now: { a: 1, b: 3, c: 1, state: 7, d: 4, l: lines('a1') },
    },
    { a: 2, b: 3, c: 1, state: 7, d: 4, l: lines('a1') },
    'save',
  ],
  [
    'a value that only looks different is no change',
    {
      read: { money: 5, day: '2026-03-05 08:30:00', lines: null },
      mine: { money: '5.00', day: '2026-03-05', lines: [] },
      now: { money: 6, day: '2026-03-09 08:30:00', lines: [{ lId: 1 }] },
    },
    { money: 6, day: '2026-03-09 08:30:00', lines: [{ lId: 1 }] },
    'held',
  ],
  [
    'what a colleague has emptied stays so, and so do his line breaks',
    {
      read: { a: '甲乙', b: 1, l: lines('a1') },
      mine: { a: '甲乙', b: 1, l: lines('a1') },
      now: { a: '甲\n乙', b: null, l: [] },
    },
    { a: '甲\n乙', b: null, l: [] },
    'held',
  ],
  ['the same change by both is none', { read: { a: 1 }, mine: { a: '2' }, now: { a: 2 } }, { a: '2' }, 'held'],
  [
    'different changes of one member clash',
    { read: { a: 1, b: 1 }, mine: { a: 2, b: 1 }, now: { a: 3, b: 2 } },
    { a: 2, b: 2 },
    'ask: a',
  ],
  [
    'two people’s first files come together',
    { read: {}, mine: { relation: 1, ids: 'F1' }, now: { relation: 1 } },
    { relation: 1, ids: 'F1' },
    'save',
  ],
  [
    'what the server has filled in by itself stays',
    { read: { code: 'A-9' }, held: { a: 1 }, mine: { a: 2 }, now: { code: 'A-9' } },
    { a: 2, code: 'A-9' },
    'save',
  ],

  // An answer shows his own save in another form.
  [
    'an answer that is the same as before his save says that a colleague has put back what was there',
    {
      read: { a: 1, l: lines('a1', 'b1') },
      ...saved({ a: 2, l: lines('a2', 'c1') }),
      mine: { a: 2, l: lines('a2', 'c1') },
      now: { a: 1, l: lines('a1', 'b1') },
    },
    { a: 1, l: lines('a1', 'b1') },
    'held',
  ],
  [
    'what he has saved or left as it was is no colleague’s change, and all else is',
    {
      read: { a: 1, b: 1, c: 1 },
      ...saved({ a: 1, b: 2, c: 2 }),
      mine: { a: 3, b: 3, c: 2 },
      now: { a: 1, b: 2, c: 5 },
    },
    { a: 3, b: 3, c: 5 },
    'save',
  ],
  [
    'what a colleague changes, fills in or removes right after his save stays so',
    {
      read: { a: 1, b: 1, c: 1, pId: 1, conId: 1, l: lines('a1', 'b1') },
      ...saved({ a: 2, b: 1, c: '', pId: 1, conId: 2, l: lines('a2', 'b1') }),
      mine: { a: 2, b: 1, c: '', pId: 1, conId: 2, l: lines('a2', 'b1') },
      now: { a: 2, b: 5, c: 7, pId: 3, conId: 3, l: lines('a2') },
    },
    { a: 2, b: 5, c: 7, pId: 3, conId: 3, l: lines('a2') },
    'held',
  ],
  [
    'his own number is known as the server has rounded it, and what it becomes after that is a colleague’s',
    {
      read: { a: 1.01, b: 1.01 },
      held: { a: '1.005', b: '1.005' },
      mine: { a: 2, b: 2 },
      now: { a: 1.01, b: 1 },
    },
    { a: 2, b: 2 },
    'ask: b',
  ],
  [
    'a number that now comes as a text is no news',
    { read: { a: 700 }, mine: { a: 800 }, now: { a: '700.00' } },
    { a: 800 },
    'save',
  ],
  [
    'a lost save that has arrived isn’t sent again, in whatever form it comes back',
    { read: { a: 5 }, ...lost({ a: '1.005' }), mine: { a: '1.005' }, now: { a: 1.01 } },
    { a: '1.005' },
    'held',
  ],
  [
    'a lost save that has arrived is no colleague’s change, however small it was',
    { read: { a: 1 }, ...lost({ a: '1.4' }), mine: { a: 2 }, now: { a: 1.4 } },
    { a: 2 },
    'save',
  ],
  [
    'what no answer ever holds is as he has saved it',
    {
      read: { a: null, l: [] },
      ...saved({ a: 2, l: lines('a1') }),
      mine: { a: 2, l: lines('a1') },
      now: { a: null, l: [] },
    },
    { a: 2, l: lines('a1') },
    'held',
  ],
  [
    'what he has emptied is sent empty, though nobody names it any more',
    {
      read: { a: 1, l: lines('a1') },
      held: { a: 1, b: 1, l: lines('a1') },
      ...lost({ c: 1 }),
      mine: {},
      now: { a: 1, l: lines('a1') },
    },
    { a: '', b: '', c: '', l: [] },
    'save',
  ],

  // Lists are merged line by line.
  [
    'lines are told apart by their ids',
    {
      read: { l: lines('a1', 'b1', 'c1', 'd1') },
      mine: { l: [...lines('a2', 'b1', 'd1'), { money: 5 }] },
      now: { l: lines('b2', 'a1', 'c1', 'e1') },
    },
    { l: [...lines('a2', 'b2'), { money: 5 }, ...lines('e1')] },
    'save',
  ],
  [
    'a new line stays though a colleague removes all others',
    { read: { l: lines('a1') }, mine: { l: lines('a1', 'b1') }, now: { l: false } },
    { l: lines('b1') },
    'save',
  ],
  [
    'two changes of one line clash only in the same member',
    {
      read: { l: [{ lId: 1, a: 1, b: 1 }] },
      mine: { l: [{ lId: 1, a: 2, b: 2 }] },
      now: { l: [{ lId: 1, a: 3, b: 1 }] },
    },
    { l: [{ lId: 1, a: 2, b: 2 }] },
    'ask: l.a',
  ],
  [
    'a line that one removes and another changes clashes',
    { read: { l: lines('a1', 'b1') }, mine: { l: lines('b2') }, now: { l: lines('a2') } },
    { l: lines('b2') },
    'ask: l l',
  ],
  [
    'lines without ids are told apart by what they hold',
    {
      read: { l: nameless('甲', '乙') },
      mine: { l: nameless('甲', '乙', '丙') },
      now: { l: nameless('丁', '甲', '乙') },
    },
    { l: nameless('甲', '乙', '丙', '丁') },
    'save',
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
    'held',
  ],
  [
    'what he has added and removed in a lost save, and then taken back, is as it was',
    {
      read: { l: lines('a1', 'b1') },
      ...lost({ l: lines('a1', 'c1') }),
      mine: { l: lines('a1', 'b1') },
      now: { l: lines('a1', 'c1') },
    },
    { l: lines('a1', 'b1') },
    'save',
  ],
  [
    'a colleague’s change of a line stays, though a lost save had removed it',
    { read: { l: lines('a1') }, ...lost({ l: [] }), mine: { l: lines('a1') }, now: { l: lines('a5') } },
    { l: lines('a5') },
    'held',
  ],
  [
    'a line that he removes right after he has saved it goes, in whatever form it comes back',
    {
      read: { l: lines('a5') },
      ...saved({ l: [{ lId: 'a', money: '1.005' }] }),
      mine: { l: [] },
      now: { l: lines('a1.01') },
    },
    { l: [] },
    'save',
  ],
  [
    'lines that the server creates anew are still the same, and how often they were read is no change',
    {
      read: {
        l: lines('a1'),
        typed: [
          { lId: 1, name: '砂', amount: 1 },
          { lId: 2, name: '石', amount: 1, reads: 1 },
          { lId: 3, name: '水', amount: 1 },
        ],
      },
      mine: {
        l: [],
        typed: [
          { lId: 1, name: '砂', amount: 1, note: '急' },
          { name: '水', amount: 1 },
        ],
      },
      now: {
        l: lines('z1'),
        typed: [
          { lId: 11, name: '砂', amount: 5 },
          { lId: 12, name: '石', amount: 1, reads: 2 },
          { lId: 13, name: '水', amount: 1 },
        ],
      },
    },
    {
      l: [],
      typed: [
        { lId: 11, name: '砂', amount: 5, note: '急' },
        { lId: 13, name: '水', amount: 1 },
      ],
    },
    'save',
  ],
  [
    'two lines that he has exchanged stay so, though the server creates them anew',
    {
      read: { l: lines('a1', 'b2') },
      ...saved({ l: lines('a2', 'b1') }),
      mine: { l: lines('a2', 'b1') },
      now: { l: lines('y2', 'z1') },
    },
    { l: lines('y2', 'z1') },
    'held',
  ],
  [
    'a line is known by the rest if answers leave out its id and its note',
    {
      read: { typed: [] },
      ...saved({ typed: [{ lId: 1, name: '砂', note: '急' }] }),
      mine: { typed: [{ lId: 1, name: '砂', note: '急' }] },
      now: { typed: [{ name: '砂' }] },
    },
    { typed: [{ lId: 1, name: '砂', note: '急' }] },
    'held',
  ],
  [
    'plain values are no lines, and a missing list stays missing',
    {
      read: { plain: ['甲'], empty: null },
      mine: { plain: ['甲', '乙'], empty: null },
      now: { plain: ['甲'], empty: null },
    },
    { plain: ['甲', '乙'], empty: null },
    'save',
  ],
  [
    'a list clashes as a whole if nobody has described it',
    { read: { other: lines('a1') }, mine: { other: lines('a2') }, now: { other: lines('a1', 'b1') } },
    { other: lines('a2') },
    'ask: other',
  ],
])('%s', (_, { now, ...entered }, record, fate) => {
  const merged = merge(entered, now, shape)
  const asked = merged.clashes.map(({ path }) => path.join('.'))
  expect(merged.record).toEqual(record)
  expect(asked.length ? `ask: ${asked.join(' ')}` : merged.changed ? 'save' : 'held').toBe(fate)
})

test('a group stays together, whoever has changed it, and clashes as one', () => {
  const shape = { groups: [['pName', 'pId', 'conId']] }
  const read = { pId: 1, pName: '一', conId: '' }
  const [moved, contracted] = [
    { pId: 2, pName: '二', conId: '' },
    { ...read, conId: 9 },
  ]
  expect(merge({ read, mine: contracted }, read, shape).record).toEqual(contracted)
  expect(merge({ read, mine: { pId: 2, pName: '二' } }, contracted, shape).record).toEqual(moved)
  const { record, clashes } = merge({ read, mine: moved }, contracted, shape, 'theirs')
  expect(record).toEqual(contracted)
  expect(clashes).toMatchObject([{ path: ['pName'], mine: '二', theirs: '一' }])
})

test('whoever works alone saves exactly what he entered', () => {
  const read = { vId: 7, day: '2026-03-05 08:30:00', lines: lines('a1'), gone: null }
  const mine = { vId: 7, day: '2026-03-05', lines: [{ money: '5' }], added: 0 }
  expect(merge({ read, mine }, structuredClone(read)).record).toEqual(mine)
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
  const mine = { l: [lineOf(1, '砂', 1), lineOf(undefined, '石', 2), lineOf(undefined, '泥', 3)] }
  const { record, clashes } = merge({ read, mine }, { l: [lineOf(11, '砂', 1), lineOf(12, '泥', 3, '急')] }, planned)
  expect([saidBy(record.l), clashes]).toEqual([['石2', '泥3', '泥3急', '砂1'].sort(), []])
})

test('what is entered in a line doesn’t get into another that a colleague has put in its place', () => {
  const read = { l: [lineOf(1, '砂', 1), lineOf(2, '石', 2)] }
  const mine = { l: [lineOf(1, '砂', 1), lineOf(2, '石', 9)] }
  const { record, clashes } = merge({ read, mine }, { l: [lineOf(11, '砂', 1), lineOf(12, '泥', 2)] }, planned)
  expect(clashes.length || !saidBy(record.l).includes('泥9')).toBeTruthy()
})

test('a question names the line as it was, and the winner’s change of it counts', () => {
  const line = (lId: number, money: number, paid = 1) => ({ lId, money, paid })
  const entered = {
    read: { money: 3, l: [line(1, 1), line(2, 1), line(3, 1), line(4, 1)] },
    mine: { money: 2, l: [line(1, 2), line(2, 2), line(3, 2)] },
    open: ['money'],
  }
  const now = { money: 3, l: [line(1, 1, 5), line(2, 3), line(4, 4)] }
  const mergedFor = (winner: Winner) => merge(entered, now, { ...shape, groups: [['money', 'paid']] }, winner)
  const { record, clashes } = mergedFor('mine')
  expect(record).toEqual({ money: 2, l: [line(1, 2, 5), line(2, 2), line(3, 2)] })
  expect(clashes).toEqual([
    { path: ['money'], mine: 2, theirs: 3 },
    { path: ['l', 'money'], line: line(2, 2), mine: 2, theirs: 3 },
    { path: ['l'], line: line(3, 1), mine: line(3, 2) },
    { path: ['l'], line: line(4, 1), theirs: line(4, 4) },
  ])
  const theirs = { money: 3, l: [line(1, 2, 5), line(2, 3), line(4, 4)] }
  expect(mergedFor('theirs')).toMatchObject({ record: theirs, held: now })
})
