import { expect, test, vi } from 'vitest'
import { atBottom } from './bottom'

test.for<[string, [top: number, height: number, visible?: number][], number]>([
  [
    'lingering at the end asks once',
    [
      [1360, 2000],
      [1400, 2000],
    ],
    1,
  ],
  [
    'a taller last line is no new end',
    [
      [1400, 2000],
      [1480, 2080],
    ],
    1,
  ],
  [
    'coming back asks again',
    [
      [1400, 2000],
      [900, 2000],
      [1400, 2000],
    ],
    2,
  ],
  [
    'a jump to the end of the next page asks again',
    [
      [1400, 2000],
      [3400, 4000],
    ],
    2,
  ],
  [
    'a list that is loaded again and ends higher up asks again',
    [
      [5400, 6000],
      [1400, 2000],
    ],
    2,
  ],
  [
    'a list that is covered while it still glides asks for nothing',
    [
      [1000, 2000],
      [0, 0, 0],
    ],
    0,
  ],
])('%s', ([, places, times]) => {
  const task = vi.fn()
  const scrolled = atBottom(task)
  for (const [scrollTop, scrollHeight, clientHeight = 600] of places)
    scrolled({ target: { scrollTop, scrollHeight, clientHeight } } as never)
  expect(task).toHaveBeenCalledTimes(times)
})
