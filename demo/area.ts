import type { Row } from '../src/records'
import type { Answers, Call } from './answers'
import type { Make } from './records/words'

/** The platform's records and flows, outside any user's call. */
export type World = Pick<Call, 'records' | 'flows'>

/** What a family's sample records say, where their labels don't tell enough. */
export interface FamilySamples {
  /** By field: values that the rows take in turn, or what makes one. */
  words?: Record<string, unknown[] | Make>
  /** Its rows instead of the usual 23; what they leave out is made as ever. A `pId` decides their project. */
  rows?: Row[]
}
/** By the family's directory. */
export type Samples = Record<string, FamilySamples>

/** Rows written by hand behind a service's endpoints of the usual names: list, one by id, save, delete. */
export interface Store {
  /** The endpoints' path up to the last "/". */
  service: string
  key: string
  state?: string
  rows: Row[]
}

/** Looks at an answer, and gives another or nothing. Several areas may amend one endpoint. */
export type Amended = Record<keyof Answers, (data: any, request: any, call: Call) => unknown>
/** By the path of the save: what the server does to the stored row, or because of it. */
export type Saved = Record<string, (row: Row, call: Call) => void>
/** By template code: what follows from an approval, that of the sample records included. */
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
  /** Beginnings of directories whose families only read other areas' records: those areas make them first. */
  readers?: string[]
  /** Runs once, when all sample records and their flows are there. */
  prepare?: (world: World) => void
}

/** Several tables as one; none takes an entry from another. */
export function joined<T>(tables: (Record<string, T> | undefined)[], complaint: string): Record<string, T> {
  const all: Record<string, T> = {}
  for (const [name, entry] of tables.flatMap((table) => Object.entries(table ?? {}))) {
    if (name in all) throw new Error(`${name} ${complaint}`)
    all[name] = entry
  }
  return all
}
