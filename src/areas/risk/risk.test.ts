/*
 * Checks the chart figures, the handling rate and the reading of a warning's sources. The rows mix
 * numbers, strings and null on purpose, since the counts must add up in any of these forms.
 */
import { expect, test } from 'vitest'
import type { Figure } from '@/boards/charts/options'
import { byDepartment, byHandling, byLevel, handlingRate } from './figures'
import { sourcesOf } from './sources'

/**
 * Drops the tones, so that the tests compare names and values only.
 */
const plain = (figures: Figure[]) => figures.map(({ name, value }) => [name, value])

/**
 * The counts add up to 6 + 3 + 3 = 12, the total behind the percentages in the first two tests.
 */
const levels = [
  { D_Name: '三级预警', countstr: 6, Approved: 4, Approvalfailed: 0, Pending: 1, Underapproval: 1 },
  { D_Name: '一级', countstr: '3', Approved: '2', Approvalfailed: 1, Pending: 0, Underapproval: null },
  { D_Name: '', countstr: 3, Approved: 0, Approvalfailed: 0, Pending: 3, Underapproval: 0 },
]

test('a level takes the slice that contains its name; one without a slice still counts in the total', () => {
  // "一级" finds its slice because "一级预警" contains it, and 3 of 12 is 25%. Slices without a row keep
  // their plain names.
  expect(plain(byLevel(levels))).toEqual([
    ['提示信息', 0],
    ['  一级:    3:  25.00%', 3],
    ['二级预警', 0],
    ['三级预警:    6:  50.00%', 6],
  ])
})

test('the handling ring sums all levels', () => {
  // Approved is 4 + 2 + 0 = 6, or half of 12. Names of three characters are padded to a width of
  // six.
  expect(plain(byHandling(levels))).toEqual([
    ['审批通过:    6:  50.00%', 6],
    ['   不通过:    1:   8.33%', 1],
    ['   待处理:    4:  33.33%', 4],
    ['   审批中:    1:   8.33%', 1],
  ])
})

test('a share of nothing shows nothing', () => {
  expect(byLevel([{ D_Name: '一级预警', countstr: 0 }])[1]!.name.trim()).toBe('一级预警:    0:')
  expect(handlingRate({ countstr: 0, approved: 0 })).toBe('')
})

test("a department's column counts all its warnings, or the handled ones", () => {
  // Handled are 2 + 1 + 1 = 4 of 10, hence the rate of 40.00.
  const row = { C_Name: null, countstr: 10, pending: 6, approved: 2, approvalfailed: 1, underapproval: 1 }
  expect([false, true].map((only) => plain(byDepartment([row], only))[0])).toEqual([
    ['无建设单位', 10],
    ['无建设单位', 4],
  ])
  expect(handlingRate(row)).toBe('40.00')
})

test("a warning's sources keep the order of its text", () => {
  // The text holds an escaped quote and a colon inside a value, numeric keys out of numeric order,
  // and a space before a colon.
  expect(sourcesOf('{"说明": "a\\": b", "2026": 5, "2025" : {"1": 2}}')).toEqual([
    ['说明', 'a": b'],
    ['2026', 5],
    ['2025', '{"1":2}'],
  ])
  for (const content of [undefined, '', '[1]', 'null', '{broken']) expect(sourcesOf(content)).toEqual([])
})
