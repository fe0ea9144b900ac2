import { expect, test } from 'vitest'
import { frameOf, periods, progressOf, stepsOf } from './progress'

test.each([
  [new Date(2026, 2, 31), ['2026-01-01', '2026-1-01', '2026-3-01'], '2026-03-31'],
  [new Date(2026, 3, 1), ['2026-01-01', '2026-4-01', '2026-4-01'], '2026-04-01'],
  [new Date(2026, 11, 5), ['2026-01-01', '2026-10-01', '2026-12-01'], '2026-12-05'],
])('on %s year, quarter and month begin on %j', (today, starts, end) => {
  expect(periods.map((period) => frameOf(period, today))).toEqual(
    starts.map((start) => ({ startTime: `${start} 00:00:00`, endTime: `${end} 23:59:59` })),
  )
})

test.each([
  [5, 0, 0],
  [3, 2, 100],
  [57, 100, 57],
  [1, 3, 33],
  [2, 3, 67],
])('%i of %i planned nodes are %i percent', (actual, plan, percent) => expect(progressOf(actual, plan)).toBe(percent))

test('a gauge never runs past its track', () => {
  expect([0, 1, 2, 99, 100, 150].map(stepsOf)).toEqual([0, 0, 2, 99, 102, 102])
})
