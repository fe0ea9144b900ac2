/*
 * Checks the padding, and that `$&` in a value stays literal text.
 */
import { expect, test } from 'vitest'
import { format } from './text'

test('values stand right-aligned in their fields, and longer ones whole', () => {
  expect(format('%4s:%5s:%8s', '审批通过', 12, '45.00%')).toBe('审批通过:   12:  45.00%')
  expect(format('%2s|%s', '$& long', 1)).toBe('$& long|%s')
})
