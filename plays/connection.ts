import { NoAnswer, Refusal } from '@/server/errors'

/** What can become of a call that writes. */
export type Fate =
  | 'answered'
  | 'answered without an id'
  | 'refused'
  | 'lost'
  | 'lost, and the network breaks'
  | 'arrives, its answer is lost'
  | 'arrives, and the network breaks'
  | 'arrives late'
  | 'arrives, and the app ends'

/** The same on a network that stays up. */
export const withoutBreak = (fate: Fate): Fate =>
  fate === 'lost, and the network breaks'
    ? 'lost'
    : fate === 'arrives, and the network breaks'
      ? 'arrives, its answer is lost'
      : fate

/** What becomes of the calls of one press, in words. */
export function troublesIn(fates: Fate[], isUp: boolean): string {
  const calls = fates.some((fate) => fate !== 'answered') ? fates : []
  const words = [isUp ? [] : 'nothing can be read before', calls].flat()
  return words.length ? ` (${words.join(', then ')})` : ''
}

/** A bad connection to a platform. */
export function connection() {
  const late: (() => unknown)[] = []
  const line = {
    /** What becomes of the next calls that write. */
    fates: [] as Fate[],
    /** Whether calls that read are answered, before something is written. */
    isUp: true,
    endApp: () => {},
    /** What was late is there by now. */
    arrive: () => late.splice(0).forEach((effect) => effect()),

    /** It takes a moment, in which the client goes on. */
    async read<T>(answer: T): Promise<T> {
      if (!line.isUp) throw new NoAnswer('没有收到答复')
      const read = structuredClone(answer)
      await new Promise(setImmediate)
      return read
    },

    async write<T>(effect: () => T, isNew = false): Promise<T | true> {
      line.arrive()
      line.isUp = true
      const fate = line.fates.shift() ?? 'answered'
      if (fate === 'refused') throw new Refusal('服务器忙')
      // A record that is stored already is read again before the next save, so a late one is no different there.
      const isLate = isNew && fate === 'arrives late'
      if (fate.endsWith('and the network breaks')) line.isUp = false
      if (isLate) late.push(effect)
      if (isLate || fate.startsWith('lost')) throw new NoAnswer('没有收到答复')
      const answer = effect()
      if (fate === 'answered') return answer
      if (fate === 'answered without an id') return true
      if (fate !== 'arrives, and the app ends') throw new NoAnswer('没有收到答复')
      line.endApp()
      return new Promise(() => {})
    },
  }
  return line
}
