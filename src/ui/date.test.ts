/*
 * Checks that server dates are cut rather than converted, and that unset ones read as nothing,
 * alone or in a period. The timestamp is built from local parts, so its result doesn't depend on
 * the machine's time zone.
 */
import { expect, test } from 'vitest'
import { periodText, writtenDate } from './date'

const unset = '0001-01-01T00:00:00'

test('a date reads as the server wrote it, and a timestamp as the phone has it', () => {
  const dates = ['2026-03-05T20:00:00Z', '2026-03-05', new Date(2026, 2, 5, 20).getTime(), unset, null]
  expect(dates.map((date) => writtenDate(date))).toEqual(['2026-03-05', '2026-03-05', '2026-03-05', '', ''])
  const time = '2026-03-05 20:00:00'
  expect(dates.map((date) => writtenDate(date, 19))).toEqual([time, '2026-03-05', time, '', ''])
})

// An unset side keeps the separator, which shows which end is open.
test.each([
  ['2026-03-05T08:00:00', '2026-04-01', '2026-03-05~2026-04-01'],
  ['2026-03-05', unset, '2026-03-05~'],
  [null, '2026-04-01', '~2026-04-01'],
  [unset, unset, ''],
  [undefined, null, ''],
])('from %s to %s reads "%s"', (from, to, text) => {
  expect(periodText(from, to, '~')).toBe(text)
})
