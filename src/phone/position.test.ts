/*
 * Replaces the browser's geolocation with a mock and reads from its calls how often, and how
 * precisely, the position was asked for. A fake clock covers both the pause between two questions
 * and the wait for an answer that never comes.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { currentPosition, isRefused } from './position'

const coords = { longitude: 116, latitude: 39 }
const ask = vi.fn()
vi.stubGlobal('navigator', { geolocation: { getCurrentPosition: ask } })
const accuracies = () => ask.mock.calls.map(([, , { enableHighAccuracy }]) => enableHighAccuracy)

beforeEach(() => {
  ask.mockReset()
  vi.useFakeTimers()
})
afterEach(() => void vi.useRealTimers())

test('where satellites find nothing, the network is asked; after a refusal nothing is', async () => {
  ask.mockImplementationOnce((_, fail) => fail({ code: 3 })).mockImplementationOnce((use) => use({ coords }))
  const found = currentPosition()
  // The second question is asked only after a timer of 0 ms, which the fake clock must be told to
  // run.
  await vi.advanceTimersByTimeAsync(0)
  expect(await found).toBe(coords)
  expect(accuracies()).toEqual([true, false])

  ask.mockImplementationOnce((_, fail) => fail({ code: 1 }))
  expect(isRefused(await currentPosition().catch((error) => error))).toBe(true)
  expect(accuracies()).toHaveLength(3)
})

test('a web view that never answers ends the wait, and nobody is said to have refused', async () => {
  const failure = currentPosition().catch((error) => error)
  // The first question gives up after 40 seconds, 10 for the search and 30 for the permission.
  // That error has no code, so no second question follows.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(isRefused(await failure)).toBe(false)
  expect(accuracies()).toEqual([true])
})
