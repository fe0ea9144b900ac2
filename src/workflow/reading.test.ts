import { afterEach, expect, test, vi } from 'vitest'
import { NoAnswer, NotSent, Refusal } from '@/server/errors'
import { changesOf, readingOf } from './reading'

type Row = Record<string, any>

const loaded = { id: 'E1', cost: 5, note: '好', total: 10 }
/** The platform stores his 8.6 and computes a total. */
const typed = { ...loaded, cost: '8.60' }
const stored = { ...loaded, cost: 8.6, total: 17.2 }

const read = (answer: Row = loaded) => {
  const load = vi.fn<() => Promise<Row>>()
  return Object.assign(readingOf({ load, state: 'state' }, answer), { load })
}
const fail = (error: Error) => () => Promise.reject(error)
const answered = async () => {}
const lost = fail(new NoAnswer())
const save = (reading: ReturnType<typeof read>, record: Row, send: () => Promise<unknown> = answered, latest?: Row) =>
  reading.save(record, send, { latest }).catch(() => {})

vi.stubGlobal('localStorage', { getItem: () => null })
afterEach(() => void vi.useRealTimers())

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
  expect([reading.isUnread(), reading.asLoaded()]).toEqual([false, loaded])
  await save(reading, typed, lost)
  expect([reading.isUnread(), reading.asLoaded(), reading.held()]).toEqual([true, undefined, loaded])
  expect(reading.heldIn(stored)).toEqual({ ...typed, total: 17.2 })
})

/** What the first answer after a save tells him as news. */
test.each<[string, () => Promise<unknown>, Row, Row]>([
  ['what the server has made of a save is none', answered, stored, {}],
  ['what it has made of a lost save that has arrived is none', lost, stored, {}],
  ['another value of what he has saved is', answered, { ...stored, cost: 77, total: 154 }, { cost: 77, total: 154 }],
  ['what others have changed is, if a lost save hasn’t arrived', lost, { ...loaded, note: '急' }, { note: '急' }],
  ['that the record is approved by now is', answered, { ...stored, state: 7 }, { state: 7 }],
])('of the answer after a save, %s', async (_, send, answer, news) => {
  const reading = read()
  await save(reading, typed, send)
  reading.load.mockResolvedValue(answer)
  await reading.ask()
  const [held, now] = [reading.held(), reading.heldIn(answer)]
  expect(changesOf(held, now)).toEqual(news)
  expect(changesOf(held, reading.heldIn({ ...answer, note: '停工' }))).toEqual({ ...news, note: '停工' })
})

test('an answer says nothing of a save if it was asked for before that, or long after', async () => {
  const reading = read()
  await save(reading, typed)
  let answerLate!: (answer: Row) => void
  reading.load.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)))
  const asked = reading.ask()
  await save(reading, { ...typed, cost: '9' })
  answerLate(stored)
  await asked
  expect([reading.held().cost, reading.isUnread()]).toEqual(['9', true])

  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 60_001 })
  reading.load.mockResolvedValue({ ...stored, cost: 9, total: 18 })
  await reading.ask()
  expect([reading.held().total, reading.isUnread()]).toEqual([10, false])
})

test('a save of nothing but photos tells nothing of what others have changed before it', async () => {
  const reading = read()
  await save(reading, { ...loaded, cost: '8.60' })
  const before = { ...loaded, cost: 8.6, note: '同事写的' }
  await save(reading, reading.held(), answered, before)
  reading.load.mockResolvedValue({ ...before, total: 12 })
  await reading.ask()
  expect(reading.held()).toEqual({ ...loaded, cost: '8.60', total: 12 })
})

test('lines that the platform has created anew are still those that were saved', async () => {
  const shape = () => ({ lists: { lines: { id: 'lId', typed: ['money'] } } })
  const anew = (serial: number, ...money: unknown[]) => ({
    lines: money.map((money, at) => ({ lId: serial + at, money })),
  })
  const reading = readingOf({ load: async () => anew(11, 5, 7.1), shape }, anew(1, 5))
  await reading.save({ lines: [{ lId: 1, money: 5 }, { money: '7.10' }] }, answered)
  expect(reading.heldIn(anew(11, 5, 7.1))).toEqual(anew(11, 5, '7.10'))
  await reading.ask()
  expect([reading.held(), reading.isUnread()]).toEqual([anew(11, 5, 7.1), false])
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
  for (const answer of [null, {}, { id: null }]) {
    const reading = read()
    reading.load.mockResolvedValue(answer as Row)
    expect(await reading.ask()).toBeUndefined()
  }
})
