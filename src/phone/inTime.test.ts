/*
 * Runs the time limit on a fake clock, with work that never settles by itself, so that a rejection
 * can only come from silence or from the caller's abort signal.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { inTime } from './inTime'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('work ends when it has been silent for too long, however long it has taken as a whole', async () => {
  let outcome = ''
  let heard!: () => void
  let signal!: AbortSignal
  const work = inTime(1000, (given, hear) => {
    ;[signal, heard] = [given, hear]
    return new Promise(() => {})
  })
  work.catch(() => (outcome = 'given up'))
  // Five parts 900 ms apart take 4500 ms, far over the limit of 1000, but each restarts the clock.
  // The last restart puts the end at 5500 ms, which the final advance reaches exactly.
  for (let part = 0; part < 5; part++) {
    await vi.advanceTimersByTimeAsync(900)
    heard()
  }
  expect([outcome, signal.aborted]).toEqual(['', false])
  await vi.advanceTimersByTimeAsync(1000)
  expect([outcome, signal.aborted]).toEqual(['given up', true])
})

test('work ends with whoever wanted it, also if it heeds no signal, and then begins no more', async () => {
  const end = new AbortController()
  const work = vi.fn(() => new Promise(() => {}))
  const ended = expect(inTime(1000, work, end.signal)).rejects.toThrow()
  end.abort()
  await ended
  await expect(inTime(1000, work, end.signal)).rejects.toThrow()
  expect(work).toHaveBeenCalledTimes(1)
})
