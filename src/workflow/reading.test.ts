import { expect, test, vi } from 'vitest'
import { NoAnswer, NotSent, Refusal } from '@/server/errors'
import { changesOf, readingOf } from './reading'

type Row = Record<string, any>

const loaded = { id: 'E1', cost: 5, note: '好', total: 10 }
/** The platform stores his 8.6 and computes a total. */
const typed = { ...loaded, cost: '8.60' }
const stored = { ...loaded, cost: 8.6, total: 17.2 }

/** `back` is the answer when a save is read back. By default that fails. */
function read(answer: Row = loaded, ...back: Row[]) {
  const load = vi.fn<() => Promise<Row>>().mockRejectedValue(new NoAnswer())
  for (const each of back) load.mockResolvedValueOnce(each)
  return Object.assign(readingOf({ load, state: 'state' }, answer), { load })
}
const fail = (error: Error) => () => Promise.reject(error)
const answered = async () => {}
const lost = fail(new NoAnswer())
async function save(reading: ReturnType<typeof read>, record: Row, send = answered, latest?: Row) {
  await reading.save(record, send, { latest }).catch(() => {})
  await new Promise(setImmediate)
}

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
  expect([reading.load.mock.calls, reading.asLoaded()]).toEqual([[], loaded])
  await save(reading, typed, lost)
  expect([reading.asLoaded(), reading.held()]).toEqual([undefined, loaded])
  expect(reading.heldIn(stored)).toEqual({ ...typed, total: 17.2 })
})

test.each<[string, () => Promise<void>, Row, Row]>([
  ['what the server has made of it is no news', answered, stored, {}],
  ['what the server has made of a lost one that has arrived is no news', lost, stored, {}],
  ['another value of what he has saved is', answered, { ...stored, cost: 77, total: 154 }, { cost: 77, total: 154 }],
  ['what others have changed is, if a lost one hasn’t arrived', lost, { ...loaded, note: '急' }, { note: '急' }],
  ['that the record is approved by now is', answered, { ...stored, state: 7 }, { state: 7 }],
])('when a save is read back, %s', async (_, send, answer, news) => {
  const reading = read(loaded, answer)
  await save(reading, typed, send)
  const newsIn = (answer: Row) => changesOf(reading.held(), reading.heldIn(answer))
  expect(newsIn(answer)).toEqual(news)
  expect(newsIn({ ...answer, note: '停工' })).toEqual({ ...news, note: '停工' })
})

test('what comes back late, or after a later save, isn’t taken for the server’s own work', async () => {
  const reading = read()
  let answerLate!: (answer: Row) => void
  const slow = () => reading.load.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)))
  slow()
  await save(reading, typed)
  await save(reading, { ...typed, cost: '9' })
  answerLate(stored)
  await new Promise(setImmediate)
  expect(reading.held()).toEqual({ ...typed, cost: '9' })

  slow()
  await save(reading, typed)
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 2_000 })
  answerLate(stored)
  await new Promise(setImmediate)
  vi.useRealTimers()
  expect(reading.held()).toEqual(typed)
})

test('a save of nothing but photos tells nothing of what others have changed before it', async () => {
  const before = { ...loaded, cost: 8.6, note: '同事写的' }
  const reading = read(loaded, { ...loaded, cost: 8.6 }, { ...before, total: 12 })
  await save(reading, typed)
  await save(reading, reading.held(), answered, before)
  expect(reading.held()).toEqual({ ...loaded, cost: 8.6, total: 12 })
})

test('lines that the platform has created anew are still those that were saved', async () => {
  const anew = (serial: number, ...money: unknown[]) => ({
    lines: money.map((money, at) => ({ lId: serial + at, money })),
  })
  const shape = () => ({ lists: { lines: { id: 'lId', typed: ['money'] } } })
  const reading = readingOf({ load: async () => anew(11, 5, 7.1), shape }, anew(1, 5))
  await reading.save({ lines: [{ lId: 1, money: 5 }, { money: '7.10' }] }, answered)
  expect(reading.heldIn(anew(11, 5, 7.1))).toEqual(anew(11, 5, '7.10'))
  await new Promise(setImmediate)
  expect(reading.held()).toEqual(anew(11, 5, 7.1))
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
