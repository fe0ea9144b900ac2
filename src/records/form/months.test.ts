import { afterEach, expect, test, vi } from 'vitest'
import { momentIn, monthStart } from './months'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

test('a month keeps the phone’s zone, and today’s day where it has one', () => {
  vi.stubEnv('TZ', 'Asia/Shanghai')
  vi.useFakeTimers({ now: new Date('2024-03-31T06:05:09Z') })
  expect(monthStart('2025-01')).toBe('2025-01-01T00:00:00+08:00')
  expect(momentIn('2024-12')).toBe('2024-12-31T14:05:09+08:00')
  expect(momentIn('2024-02')).toBe('2024-02-29T14:05:09+08:00')
})
