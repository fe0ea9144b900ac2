import { perAccount } from './account'
import { alike, isLines } from './alike'

type Row = Record<string, any>

/** A platform may read from a copy of its database. For so long after a save it may answer as before. */
const lateFor = 10_000

interface Saved {
  before: Row
  record: Row
  at: number
}

/** The user's own saves of the last seconds, by record. */
const saves = perAccount(() => new Map<string, Saved[]>())

const lately = (subject: string) => (saves().get(subject) ?? []).filter(({ at }) => Date.now() < at + lateFor)

/** Notes that the server has accepted a record which it held as `before`. Its `subject` is its id with that's name. */
export const noteSaved = (subject: string, before: Row, record: Row) =>
  void saves().set(subject, [...lately(subject), { before, record, at: Date.now() }])

/** What a save has changed of that which an answer holds. */
const changedIn = (now: Row, { before, record }: Pick<Saved, 'before' | 'record'>) =>
  Object.keys(record).filter((member) => member in now && !alike(before[member], record[member]))

/** Whether a value is still as it was before it was saved. Of a list's lines only what was changed is compared. */
function isAsBefore(now: unknown, before: unknown, saved: unknown): boolean {
  if (![now, before, saved].every(isLines)) return alike(now, before)
  const [lines, former, sent] = [now, before, saved] as Row[][]
  if (lines!.length !== former!.length) return false
  if (sent!.length !== former!.length) return true
  return lines!.every((line, index) => {
    const save = { before: former![index]!, record: sent![index]! }
    return changedIn(line, save).every((member) => alike(line[member], save.before[member]))
  })
}

/** A record as the server has answered. If that is older than the user's own saves, it is given with what they changed. */
export function upToDate(subject: string, answer: Row): Row {
  let record = answer
  for (const save of lately(subject)) {
    const changed = changedIn(record, save)
    const isOlder = changed.every((member) => isAsBefore(record[member], save.before[member], save.record[member]))
    if (changed.length && isOlder)
      record = { ...record, ...Object.fromEntries(changed.map((member) => [member, save.record[member]])) }
  }
  return record
}
