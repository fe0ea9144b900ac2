import { expect, test } from 'vitest'
import { amountOfRead } from './ParentProject'

test('only a project that has been read shows a missing amount as 0', () => {
  const env = { names: {}, config: {}, query: {}, state: {} }
  expect([{}, { pId: '7' }].map((project) => amountOfRead(undefined, project, env))).toEqual(['', '0'])
})
