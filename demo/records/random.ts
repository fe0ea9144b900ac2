import dayjs from 'dayjs'

/** Numbers from 0 to 1 that look random and are the same at every start. */
function numbers(seed: string): () => number {
  let state = 2166136261
  for (const letter of seed) state = Math.imul(state ^ letter.codePointAt(0)!, 16777619)
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296
  }
}

/** Makes random choices for sample values. The same seed always gives the same choices. */
export class Dice {
  private next: () => number
  constructor(seed: string) {
    this.next = numbers(seed)
  }
  pick<T>(values: readonly T[]): T {
    return values[Math.floor(this.next() * values.length)]!
  }
  /** A whole number in the range, rounded to a multiple of `step`. */
  between(from: number, to: number, step = 1): number {
    return Math.round((from + this.next() * (to - from)) / step) * step
  }
  digits(length: number): string {
    return Array.from({ length }, () => this.between(0, 9)).join('')
  }
}

/** The time so many days ago and `minutes` after midnight, as the server writes it. Negative days lie in the future. */
export const moment = (daysAgo: number, minutes = 9 * 60) =>
  stamp(dayjs().startOf('day').subtract(daysAgo, 'day').add(minutes, 'minute').toDate())

/** "2026-03-05 08:09:10" */
export const stamp = (date = new Date()) => dayjs(date).format('YYYY-MM-DD HH:mm:ss')
