import { expect, test } from 'vitest'
import { answer, cut, dateTime, day, dictionary, kept, month, orStored, text, wholeDate, yesNo } from './formats'
import type { Env, Format } from './types'

const env: Env = { names: {}, config: {}, query: {}, state: {} }
const named: Env = { ...env, names: { A: { '01': '年初计划' } } }

const unset = ['0001-01-01T00:00:00', '0001-01-01 00:00:00', '0001-01-01', '0001/1/1 0:00:00', -62135596800000]

test.each<[string, Format]>([
  ['a time', dateTime],
  ['a day', day],
  ['a month', month],
  ['a cut time', cut(10)],
  ['a date as stored', wholeDate],
])('a date that was never set is empty as %s', (_, format) => {
  expect(unset.map((value) => format(value, {}, env))).toEqual(unset.map(() => ''))
})

test('a name that looks like an unset date stays', () => {
  for (const format of [text, kept]) expect(format('0001-01-02', {}, env)).toBe('0001-01-02')
})

test('a code reads as its word, or as it is stored where the dictionary lacks it', () => {
  const source = orStored(dictionary('A'))
  expect(['01', '99', null].map((code) => source(code, {}, named))).toEqual(['年初计划', '99', ''])
  // Until the dictionary has come nothing shows, or each code would turn into its word before one's eyes.
  expect(source('01', {}, env)).toBe('')
})

test.each([
  [[true, 1, '1', 'true'], '是', '是'],
  [[false, 0, '0', 'false'], '否', '否'],
  [[null, undefined, ''], '', ''],
  [['有条件'], '', '有条件'],
])('%j reads %j, and %j as an answer', (values, flag, said) => {
  for (const value of values) expect([yesNo(value, {}, env), answer(value, {}, env)]).toEqual([flag, said])
})
