/*
 * Checks arithmetic on decimal text where floating point would lose digits, and that unusable
 * input gives '' or false.
 */
import { expect, test } from 'vitest'
import { difference, exceeds, fixed, percent, shift, sum } from './decimal'

// 1e21 turns into text with an exponent, which moves the point too: 1 + 21 - 4 leaves 18 digits.
test.each([
  [15000, -4, '1.5'],
  [12345, -4, '1.2345'],
  ['100000000', -4, '10000'],
  [5, -4, '0.0005'],
  ['-0.5', -4, '-0.00005'],
  [0, -4, '0'],
  [1e21, -4, '100000000000000000'],
  ['1.2345', 4, '12345'],
  ['0.1', 4, '1000'],
  ['', -4, ''],
  ['abc', -4, ''],
])('%s moved by %i places reads %s', (value, places, text) => {
  expect(shift(value, places)).toBe(text)
})

test.each([
  [1.005, 2, '1.01'],
  [12345.6, 2, '12345.60'],
  [0.995, 2, '1.00'],
  ['-0.001', 2, '0.00'],
  [7, 0, '7'],
  [null, 2, ''],
])('%s with %i decimals reads %s', (value, places, text) => {
  expect(fixed(value, places)).toBe(text)
})

// Percentages are cut to three decimals before they are rounded: 2 of 3 gives 66666, read as
// 66.666, then 66.67.
test.each([
  [0.1, 0.2, '0.3', '-0.1', false, '50.00'],
  ['1000.10', 1000.1, '2000.2', '0', false, '100.00'],
  ['90071992547409.93', '90071992547409.92', '180143985094819.85', '0.01', true, '100.00'],
  [2, 3, '5', '-1', false, '66.67'],
  [1.005, 100, '101.005', '-98.995', false, '1.01'],
  [5, 0, '5', '5', true, ''],
  [5, null, '', '', false, ''],
  ['1,000', 1, '', '', false, ''],
])('%s and %s are added, subtracted, compared and divided exactly', (a, b, ...results) => {
  expect([sum(a, b), difference(a, b), exceeds(a, b), percent(a, b)]).toEqual(results)
})
