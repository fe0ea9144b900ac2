/*
 * Checks how two temperatures are joined: a 0 counts as entered, one missing value keeps the
 * slash, two give ''.
 */
import { expect, test } from 'vitest'
import { highAndLow } from './contractReport'

test.each([
  [0, -6, '0℃/-6℃'],
  ['5', null, '5℃/'],
  ['', '', ''],
  [undefined, null, ''],
])('a high of %j and a low of %j read "%s"', (wrTemperatureHigh, wrTemperatureLow, text) => {
  const env = { names: {}, config: {}, query: {}, state: {} }
  expect(highAndLow('℃')({ wrTemperatureHigh, wrTemperatureLow }, env)).toBe(text)
})
