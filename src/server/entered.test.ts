import { expect, test } from 'vitest'
import { alike, madeOf } from './alike'
import { quoted } from './entered'
import { holdsLines, holdsRow } from './lines'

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
