import type { Row } from '../src/records'
import type { Answers, Call } from './answers'
import type { Make } from './records/words'

/** The platform's records and flows, for code that doesn't run in a user's call. */
export type World = Pick<Call, 'records' | 'flows'>

/** Values for a family's sample records, where those guessed from the labels aren't good enough. */
export interface FamilySamples {
  /** For each field, either a list of values that the rows take in turn, or a function that makes the value. */
  words?: Record<string, unknown[] | Make>
  /** Rows in place of the usual 23. Fields that they leave out are made up as usual. A `pId` sets a row's project. */
  rows?: Row[]
}
/** By the family's directory. */
export type Samples = Record<string, FamilySamples>

/** Rows written by hand. They answer every endpoint of the service that has a usual name (see `doesOf`). */
export interface Store {
  /** The endpoints' path up to the last "/". */
  service: string
  key: string
  state?: string
  rows: Row[]
}

/** Returns a changed answer, or nothing to leave it as it is. Several areas may amend one endpoint. */
export type Amended = Record<keyof Answers, (data: any, request: any, call: Call) => unknown>
/** By the path of a save: what the server does after it has stored the row, such as giving it a number. */
export type Saved = Record<string, (row: Row, call: Call, sent: Row) => void>
/** By template code: what the server does once a record is approved. It runs for the sample records too. */
export type Approved = Record<string, (row: Row, world: World) => void>

/** What `areas/<area>.ts` or `areas/<area>/index.ts` may export; see docs/demo.md. */
export interface DemoArea {
  default?: Answers
  amended?: Amended
  samples?: Samples
  stores?: Store[]
  saved?: Saved
  approved?: Approved
  /** By template code: the names of its steps, which `leader` and `director` handle in turn. */
  steps?: Record<string, string[]>
  /** Template codes whose records need no flow. */
  withoutFlow?: string[]
  /** Beginnings of the directories whose families only read other areas' records. They are set up last. */
  readers?: string[]
  /** Runs once, when all sample records and their flows are there. */
  prepare?: (world: World) => void
}

/** Merges tables. A name that two of them hold is an error, since one entry would silently replace the other. */
export function joined<T>(tables: (Record<string, T> | undefined)[], complaint: string): Record<string, T> {
  const all: Record<string, T> = {}
  for (const [name, entry] of tables.flatMap((table) => Object.entries(table ?? {}))) {
    if (name in all) throw new Error(`${name} ${complaint}`)
    all[name] = entry
  }
  return all
}
