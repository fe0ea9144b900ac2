import type { CountersDefinition, Family, Row } from '../../src/records'
import type { Cards } from '../../src/records/details/definition'
import { allPieces } from '../../src/records/family'
import { readsOf } from './probe'
import { cardRecipe, entries, made } from './samples'
import type { Subject } from './words'

/** Answers a second call: one that a screen makes besides reading its record or list, for counters or further cards. */
export type Second = (record: Row, subject: Subject) => unknown

/** The fields that a source reads, whether it is a field's name or a function of the row. */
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

/** A family's second calls with their paths. A call under `also` gets the record itself, which has all the fields. */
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

/** Where several screens make the same call, its answer must hold the fields that each of them reads. */
export function merged(one: any, other: any): unknown {
  if (Array.isArray(one) && Array.isArray(other))
    return one.map((row, index) => ({ ...other[index % other.length], ...row }))
  return Array.isArray(one) || Array.isArray(other) ? one : { ...other, ...one }
}
