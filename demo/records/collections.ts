import type { Row } from '../../src/records'
import { refuse } from '../answers'
import type { Store } from '../area'

type Does = 'list' | 'one' | 'save' | 'delete'

/** A store: the records behind one group of endpoints. Several families may show them. */
export interface Collection {
  key: string
  /** The field of the flow state. */
  state: string
  /** The fields in which other families of this store expect the same state. */
  otherStates: Set<string>
  rows: Row[]
  /**
   * Whether the rows were written by hand. A family then only adds fields to them, and adds rows only if it would show
   * none.
   */
  given: boolean
}

const directoryOf = (path: string) => path.slice(0, path.lastIndexOf('/') + 1)

/** Guesses from its name what an endpoint does: `getPlanList` lists, `getPlanById` reads one record. */
export function doesOf(path: string): Does | undefined {
  const name = path.slice(path.lastIndexOf('/') + 1)
  if (/^delete/i.test(name)) return 'delete'
  if (/^(create|save)/i.test(name)) return 'save'
  if (/List$|ByPage$|^getAll/.test(name)) return 'list'
  return /^get\w+By\w*Id$/i.test(name) ? 'one' : undefined
}

export const usualState = (key: string) => key.replace(/(Id)?$/, 'State')

/** All stores. It finds a record by its id, and a store by one of its endpoints. */
export class Collections {
  readonly endpoints = new Map<string, { collection: Collection; does: Does }>()
  private directories = new Map<string, Collection[]>()
  private byId = new Map<string, { collection: Collection; row: Row }>()
  private lastId = 100_000

  nextId = () => String(++this.lastId)

  find = (id: unknown) => this.byId.get(String(id))

  /** The stores of an endpoint's service, which is its path up to the last slash. */
  beside = (path: string) => this.directories.get(directoryOf(path)) ?? []

  all = () => new Set([...this.directories.values()].flat())

  behind = (path: string): Collection | undefined => this.endpoints.get(path)?.collection ?? this.beside(path)[0]

  give({ service, key, state = usualState(key), rows }: Store) {
    const others = this.directories.get(service) ?? []
    if (others.some((other) => other.key === key)) throw new Error(`${service} has its rows twice`)
    const collection: Collection = { key, state, otherStates: new Set(), rows: [], given: true }
    this.directories.set(service, [...others, collection])
    for (const row of structuredClone(rows)) this.addRow(collection, row)
  }

  addRow(collection: Collection, row: Row): Row {
    row[collection.key] ??= this.nextId()
    if (this.find(row[collection.key])) throw new Error(`Two records have the id ${row[collection.key]}`)
    collection.rows.push(row)
    this.byId.set(String(row[collection.key]), { collection, row })
    return row
  }

  /** Adds a row at the top, where lists show the newest record. */
  addFirst(collection: Collection, row: Row): Row {
    this.addRow(collection, row)
    collection.rows.unshift(collection.rows.pop()!)
    return row
  }

  /** Gives an endpoint to a store. An endpoint that has a store already keeps it. */
  serve(path: string, does: Does, collection: Collection) {
    const known = this.endpoints.get(path)
    if (known && does === 'save' && known.collection.key !== collection.key)
      throw new Error(`${path} saves records by ${known.collection.key} already`)
    if (known) return
    this.endpoints.set(path, { collection, does })
    const beside = this.beside(path)
    if (!beside.includes(collection)) this.directories.set(directoryOf(path), [...beside, collection])
  }

  /** Endpoints name the id differently, so every value of the request is tried as the id. */
  one(collection: Collection, request: Row): Row {
    const found = Object.values(request)
      .map(this.find)
      .find((found) => found?.collection === collection)
    return found?.row ?? refuse('记录不存在或已被删除')
  }

  delete(collection: Collection, request: Row) {
    const row = this.one(collection, request)
    collection.rows.splice(collection.rows.indexOf(row), 1)
    this.byId.delete(String(row[collection.key]))
  }
}
