/*
 * Checks that `pointOf` keeps just the two ids, with their types unchanged, and rejects text that
 * isn't a JSON object.
 */
import { expect, test } from 'vitest'
import { pointOf } from './point'

// A bare number, null, a quoted string and an array all parse as JSON, so they test the check of
// the shape, not the `catch`.
test.each<[string, unknown]>([
  ['{"patrolPlanId":7,"patrolLineId":"71","createId":"x"}', { patrolPlanId: 7, patrolLineId: '71' }],
  ['{}', { patrolPlanId: '', patrolLineId: '' }],
  ...['demo#http://host', '', 'null', '6901234567892', '"text"', '[1]'].map((text): [string, unknown] => [
    text,
    undefined,
  ]),
])('the scanned text %j names %j', (text, point) => expect(pointOf(text)).toEqual(point))
