/*
 * Plays the events that a file field and the page can give after a press, and checks whether
 * `openCamera` takes the camera for opened.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { openCamera } from './camera'

const page = Object.assign(new EventTarget(), { hasFocus: vi.fn(() => true) })

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true })
  vi.stubGlobal('document', page)
})
afterEach(() => void vi.useRealTimers())

// The last row leaves `hasFocus` at false, so a silent row added after it could pass for opened.
test.each<[string, (field: EventTarget) => unknown, boolean]>([
  ['was refused for good', (field) => field.dispatchEvent(new Event('cancel')), false],
  ['was refused for good, in an old web view', () => {}, false],
  ['takes a picture', (field) => field.dispatchEvent(new Event('change')), true],
  [
    'is closed quickly',
    (field) => [page.dispatchEvent(new Event('visibilitychange')), field.dispatchEvent(new Event('cancel'))],
    true,
  ],
  [
    'is asked for, and refused later',
    (field) => setTimeout(() => field.dispatchEvent(new Event('cancel')), 1500),
    true,
  ],
  ['is open in an old web view', () => page.hasFocus.mockReturnValue(false), true],
])('a camera that %s', async (_, happen, opened) => {
  // Events start 200 ms after the press: a `cancel` then is under the 1000 ms limit, while one at
  // 200 + 1500 = 1700 ms counts as closed by hand.
  const field = Object.assign(new EventTarget(), { click: () => setTimeout(() => happen(field), 200) })
  const answer = openCamera(field as unknown as HTMLInputElement)
  // Reaches the 2000 ms fallback, which decides by focus when no event came.
  await vi.advanceTimersByTimeAsync(2000)
  expect(await answer).toBe(opened)
})
