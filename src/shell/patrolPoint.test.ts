import { expect, test } from 'vitest'
import { pointOf } from './patrolPoint'

test('only a code with both ids names a patrol point', () => {
  const point = { patrolPlanId: 7, patrolLineId: '71' }
  expect(pointOf(JSON.stringify({ ...point, createId: 'x' }))).toEqual(point)
  const others = ['demo#http://host', '', 'null', '6901234567892', '"text"', '[1]', '{}', '{"patrolPlanId":7}']
  expect(others.map(pointOf)).toEqual(others.map(() => undefined))
})
