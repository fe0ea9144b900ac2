/** Numbers from 0 to 1 that look random and are the same at every start. */
export function numbers(seed: string): () => number {
  let state = 2166136261
  for (const letter of seed) state = Math.imul(state ^ letter.codePointAt(0)!, 16777619)
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296
  }
}

/** Chance for one sample value. */
export class Dice {
  private next: () => number
  constructor(seed: string) {
    this.next = numbers(seed)
  }
  pick<T>(values: readonly T[]): T {
    return values[Math.floor(this.next() * values.length)]!
  }
  /** A whole number; `step` makes it round. */
  between(from: number, to: number, step = 1): number {
    return Math.round((from + this.next() * (to - from)) / step) * step
  }
  digits(length: number): string {
    return Array.from({ length }, () => this.between(0, 9)).join('')
  }
}

const midnight = new Date().setHours(0, 0, 0, 0)

/** A moment on a working day, counted from today, as the server writes it. */
export function moment(daysAgo: number, minutes = 9 * 60): string {
  return stamp(new Date(midnight - daysAgo * 86_400_000 + minutes * 60_000))
}

/** "2026-03-05 08:09:10" */
export const stamp = (date = new Date()) => new Date(date.getTime() - date.getTimezoneOffset() * 60_000).toISOString().slice(0, 19).replace('T', ' ')
