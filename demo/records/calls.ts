import type { CountersDefinition, Family, Row } from '../../src/records'
import type { Cards } from '../../src/records/details/definition'
import { allPieces } from '../../src/records/family'
import { readsOf } from './probe'
import { cardRecipe, entries, made } from './samples'
import type { Subject } from './words'

/** What a second call answers about a record. */
export type Second = (record: Row, subject: Subject) => unknown

/** The names that a source reads. */
const namesOf = (source: Cards['rows'] & {}) => (typeof source === 'string' ? [source] : [...readsOf(source).keys()])

const counts =
  ({ tiles }: CountersDefinition): Second =>
  (_, { dice }) =>
    Object.fromEntries(tiles.flatMap(([, count]) => namesOf(count).map((name) => [name, dice.between(1, 24)])))

const cards =
  (piece: Cards): Second =>
  (_, subject) => {
    const rows = entries(cardRecipe(piece))(subject)
    return piece.rows ? made(new Map(namesOf(piece.rows).map((name) => [name, () => rows])), subject) : rows
  }

/** The second calls of a family's screens by their path. A further record is the record itself: it has every field. */
export function secondCallsOf({ list, details }: Family): [string, Second][] {
  const calls: [string, Second][] = []
  if (list?.counters?.load) calls.push([list.counters.load.path, counts(list.counters)])
  for (const { load } of details?.also ?? [])
    calls.push([load.path, (record) => (/List/.test(load.path) ? [record] : record)])
  for (const piece of allPieces(details?.pieces)) {
    if (Array.isArray(piece) || !('load' in piece) || !piece.load) continue
    calls.push([piece.load.path, piece.kind === 'cards' ? cards(piece) : counts(piece)])
  }
  return calls
}

/** The answers of several screens to one call as one, with the members of each. */
export function merged(one: any, other: any): unknown {
  if (Array.isArray(one) && Array.isArray(other))
    return one.map((row, place) => ({ ...other[place % other.length], ...row }))
  return Array.isArray(one) || Array.isArray(other) ? one : { ...other, ...one }
}
