import { expect, test } from 'vitest'
import { periodText } from './date'

const unset = '0001-01-01T00:00:00'

test.each([
  ['2026-03-05T08:00:00', '2026-04-01', '2026-03-05~2026-04-01'],
  ['2026-03-05', unset, '2026-03-05~'],
  [null, '2026-04-01', '~2026-04-01'],
  [unset, unset, ''],
  [undefined, null, ''],
])('from %s to %s reads "%s"', (from, to, text) => {
  expect(periodText(from, to, '~')).toBe(text)
})
