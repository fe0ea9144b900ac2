/*
 * Checks the patterns for identity and telephone numbers at their edges.
 */
import { expect, test } from 'vitest'
import { identityNumber, wholePhoneNumber } from './values'

// An X of either case may only come last, after at least one digit.
test.each([
  ['320102197503141234', true],
  ['32010219750314123X', true],
  ['32010219750314123x', true],
  ['3201021975031412X3', false],
  ['32010219750314123Y', false],
  ['X', false],
])('the identity number %s is taken: %s', (value, taken) => expect(identityNumber.test(value)).toBe(taken))

// Lengths just outside the accepted range stand beside those inside it.
test.each([
  ['1380000000', false],
  ['13800000000', true],
  ['057188888888', true],
  ['1380000000000', false],
  ['1380000000a', false],
])('the telephone number %s is taken: %s', (value, taken) => expect(wholePhoneNumber.test(value)).toBe(taken))
