import { expect, test } from 'vitest'
import { merge } from './entered'

// Cases that go wrong.

const shape = { lists: { l: { id: 'lId', typed: ['name', 'unit', 'amount', 'note'] } } }
const line = (lId: number | undefined, name: string, amount: number, note = '') => ({
  ...{ lId, name, unit: '吨', amount, note },
})
const seen = (lines: any[]) => lines.map(({ name, amount, note }) => `${name}${amount}${note}`).sort()

test.each([
  ['2026-03-05 施工日报', '2026-03-05 施工日报：停工'],
  ['2026-03-05', '2026-03-05 浇筑完成'],
])('%j that becomes %j is a change, and clashes with another', (one, other) => {
  expect(merge({ read: { t: one }, mine: { t: other } }, { t: one }).changed).toBe(true)
  expect(merge({ read: { t: one }, mine: { t: other } }, { t: '复工' }).clashes).toHaveLength(1)
})

test('two people who each add a line both find theirs, though the server creates all lines anew', () => {
  const read = { l: [line(1, '砂', 1)] }
  const mine = { l: [line(1, '砂', 1), line(undefined, '石', 2)] }
  const { record, clashes } = merge({ read, mine }, { l: [line(11, '砂', 1), line(12, '泥', 3, '急')] }, shape)
  expect([seen(record.l), clashes]).toEqual([['石2', '泥3急', '砂1'].sort(), []])
})

test('what is entered in a line doesn’t get into another that a colleague has put in its place', () => {
  const read = { l: [line(1, '砂', 1), line(2, '石', 2)] }
  const mine = { l: [line(1, '砂', 1), line(2, '石', 9)] }
  const { record, clashes } = merge({ read, mine }, { l: [line(11, '砂', 1), line(12, '泥', 2)] }, shape)
  expect(clashes.length || !seen(record.l).includes('泥9')).toBeTruthy()
})
