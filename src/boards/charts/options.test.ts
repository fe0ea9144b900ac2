import { expect, test } from 'vitest'
import { axisEnd } from './options'

test.each([
  [[], 100],
  [[3, 100], 100],
  [[101, 7], 150],
  [[2340], 2500],
])('the axis over %j ends at %d', (values, end) => {
  expect(axisEnd(values.map((value) => ({ name: '', value })))).toBe(end)
})
