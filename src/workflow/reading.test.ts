import { expect, test, vi } from 'vitest'
import { NoAnswer, NotSent, Refusal } from '@/server/errors'
import { readingOf } from './reading'

type Row = Record<string, any>

const loaded = { id: 'E1', cost: 5, note: '好', total: 10 }
/** The platform stores his 8.6 and computes a total. */
const typed = { ...loaded, cost: '8.60' }
const stored = { ...loaded, cost: 8.6, total: 17.2 }

const read = (answer: Row = loaded) => readingOf({ load: async () => answer }, answer)
const fail = (error: Error) => () => Promise.reject(error)
const save = (reading: ReturnType<typeof read>, record: Row, send: () => Promise<unknown> = async () => {}) =>
  reading.save(record, send).catch(() => {})

vi.stubGlobal('localStorage', { getItem: () => null })

test('a record counts as it was saved until the next answer, and from then on as it is answered', async () => {
  const reading = read()
  await save(reading, typed)
  expect(reading.held()).toEqual(typed)
  reading.take(stored)
  expect(reading.held()).toEqual(stored)
})

test('only a save that was refused is known to have left nothing', async () => {
  const reading = read()
  for (const error of [new Refusal('服务器忙'), new NotSent('无网络')]) await save(reading, typed, fail(error))
  expect([reading.shows(loaded), reading.asLoaded()]).toEqual([true, loaded])
  await save(reading, typed, fail(new NoAnswer()))
  expect([reading.shows(loaded), reading.asLoaded(), reading.held()]).toEqual([false, undefined, loaded])
  expect(reading.heldIn(stored)).toEqual({ ...typed, total: 17.2 })
  // The next save may show though this one never has.
  await save(reading, { ...typed, note: '急' })
  expect(reading.shows({ ...loaded, note: '急' })).toBe(true)
})

test('a save of nothing but photos, whose ids no answer holds, is done with at the next answer', async () => {
  const reading = read()
  await save(reading, { ...loaded, photoIds: 'P1' })
  expect(reading.shows(loaded)).toBe(true)
  reading.take(loaded)
  expect(reading.held()).toEqual(loaded)
})

test('lines that the platform has created anew are still those that were saved', async () => {
  const shape = () => ({ lists: { lines: { id: 'lId', typed: ['money'] } } })
  const anew = (serial: number, ...money: unknown[]) => ({
    lines: money.map((money, at) => ({ lId: serial + at, money })),
  })
  const reading = readingOf({ load: async () => ({}), shape }, anew(1, 5))
  await save(reading, { lines: [{ lId: 1, money: 5 }, { money: '7.10' }] })
  expect(reading.heldIn(anew(11, 5, 7.1))).toEqual(anew(11, 5, '7.10'))
  reading.take(anew(11, 5, 7.1))
  await save(reading, anew(11, 5, '8.20'), fail(new NoAnswer()))
  expect(reading.shows(anew(21, 5, 8.2))).toBe(true)
})

test('of what is new since an answer, all before stays news', () => {
  const reading = read()
  const before = { ...loaded, note: '同事写的' }
  reading.take({ ...before, total: 12 }, before)
  expect(reading.held()).toEqual({ ...loaded, total: 12 })
})

test('a record that is edited in place is still known as it was', async () => {
  const answer = { ...loaded }
  const reading = read(answer)
  answer.cost = 7
  const sent = { ...typed }
  await save(reading, sent)
  sent.cost = '9'
  expect(reading.held()).toEqual(typed)
})

test('an answer without any value is none', async () => {
  for (const answer of [null, {}, { id: null }]) expect(await read(answer ?? {}).ask()).toBeUndefined()
})
