import { expect, test } from 'vitest'
import { isSet } from './flag'

test('a flag is set or not, in whatever type it comes', () => {
  expect([true, 1, '1', 'true', 'Y'].filter((flag) => !isSet(flag))).toEqual([])
  expect([false, 0, '0', 'false', 'False', '', null, undefined].filter(isSet)).toEqual([])
})
