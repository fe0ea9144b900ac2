/*
 * Checks that `contactListCode` gives a code only for a single matching row; the two sample rows
 * differ in project and code, so a mix-up shows.
 */
import { expect, test } from 'vitest'
import { contactListCode } from './values'

const own = { pId: '1', clCode: 'LXD-1' }
const foreign = { pId: '2', clCode: 'LXD-2' }

test.each([
  ["the project's only one", [own, foreign], 'LXD-1'],
  ['none of several', [own, { pId: '1', clCode: 'LXD-3' }], ''],
  ["never another project's", [foreign], ''],
  ['none without an answer', null, ''],
])('of the contact lists an application names %s', (_, rows, code) => {
  expect(contactListCode('1', rows)).toBe(code)
})
