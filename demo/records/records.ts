import type { Cell, Family, Row } from '../../src/records'
import { fieldsOf, type Field } from '../../src/records/form/input'
import { refuse, type Answer } from '../answers'
import type { User } from '../people'
import { contracts, projects, sections } from '../projects'
import { stamp } from './random'
import { recipeOf, treeOf } from './samples'
import { fits, select } from './select'
import { subjectOf } from './subjects'

type Does = 'list' | 'one' | 'save' | 'delete'

/** The records behind one group of endpoints, whichever families show them. */
export interface Collection {
  key: string
  /** The field of the flow state. */
  state: string
  rows: Row[]
  /** Rows written by hand: families add fields to them, not rows. */
  given: boolean
}

const rowsPerFamily = 23

/** Flow states in turn, so that every list shows each of them. */
const states = [1, 7, 0, 7, 2, 7, 1, 7]

const directoryOf = (path: string) => path.slice(0, path.lastIndexOf('/') + 1)

/** What a function of the usual name does. */
function doesOf(path: string): Does | undefined {
  const name = path.slice(path.lastIndexOf('/') + 1)
  if (/^delete/i.test(name)) return 'delete'
  if (/^(create|save)/i.test(name)) return 'save'
  if (/List$|ByPage$|^getAll/.test(name)) return 'list'
  return /^get\w+By\w*Id$/i.test(name) ? 'one' : undefined
}

export interface Sample {
  id: string
  family: Family
  /** Place among the family's rows, the newest first. */
  place: number
  user: User
  created: string
  state: unknown
}

/** Every endpoint of the common form: lists by page and filter, one by id, create or update, delete. */
export class Records {
  private endpoints = new Map<string, { collection: Collection; does: Does }>()
  private directories = new Map<string, Collection>()
  private trees = new Map<string, Row[]>()
  private byId = new Map<string, { collection: Collection; row: Row }>()
  readonly samples: Sample[] = []
  private lastId = 100_000
  /** The families whose sample records the demo accounts work on; colleagues handle the others. */
  readonly ours: Set<Family>

  constructor(readonly families: Family[]) {
    const every = Math.ceil(families.length / 12)
    this.ours = new Set(families.filter((_, place) => place % every === 0))
    this.give('/pm/v1/project/', 'pId', 'state', projects)
    this.give('/pm/v1/contract/', 'conId', 'conApprovalState', contracts)
    this.give('/pm/v1/secInfo/', 'secId', 'secFlowState', sections)
    this.endpoints.set('/pm/v1/secInfo/getSecInfoByPId', {
      collection: this.directories.get('/pm/v1/secInfo/')!,
      does: 'list',
    })
    this.each((family) => this.learn(family))
    this.each(({ form }) => fieldsOf(form).forEach((field) => this.offer(field)))
  }

  /** A family that can't be read takes no other with it. */
  private each(read: (family: Family) => void) {
    for (const family of this.families)
      try {
        read(family)
      } catch (error) {
        console.error(family.directory, error)
      }
  }

  find = (id: unknown) => this.byId.get(String(id))

  answer(path: string): Answer | undefined {
    const tree = this.trees.get(path)
    if (tree) return () => tree
    const known = this.endpoints.get(path)
    const collection = known?.collection ?? this.directories.get(directoryOf(path))
    const does = known?.does ?? doesOf(path)
    return collection && does && ((request, { user }) => this[does](collection, request, user))
  }

  /** Rows and trees that a form offers although no family shows them. */
  private offer(field: Field) {
    if (field.kind === 'tree') this.trees.set(field.load.path, treeOf(field))
    if (field.kind !== 'record') return
    const { load, title, search } = typeof field.choice === 'function' ? field.choice({}) : field.choice
    const fields = Object.values(field.taken)
    const key = fields.find((name) => name.endsWith('Id'))
    if (!key || this.answer(load.path)) return
    const lines = fields.map((name): Cell => [field.label, name])
    const list = {
      load,
      search: search && fields.find((name) => name.endsWith('Name')),
      title: title as Cell[1],
      lines,
    }
    this.learn({ directory: load.path, name: field.label, key, list })
  }

  private give(directory: string, key: string, state: string, rows: Row[]) {
    const collection: Collection = { key, state, rows: structuredClone(rows), given: true }
    this.directories.set(directory, collection)
    collection.rows.forEach((row) => this.index(collection, row))
  }

  private index(collection: Collection, row: Row) {
    this.byId.set(String(row[collection.key]), { collection, row })
  }

  private learn(family: Family) {
    const { list, details, form, key } = family
    const endpoints: [string | undefined, Does][] = [
      [list?.load.path, 'list'],
      [details?.load?.path, 'one'],
      [form?.save.path, 'save'],
      [form?.edit?.load.path, 'one'],
    ]
    const paths = endpoints.filter((entry): entry is [string, Does] => !!entry[0])
    if (!paths.length) return
    const collection = this.collectionOf(
      paths.map(([path]) => path),
      key,
    ) ?? {
      key,
      state: list?.state ?? key.replace(/Id$/, 'State'),
      rows: [],
      given: false,
    }
    for (const [path, does] of paths) {
      this.endpoints.set(path, { collection, does })
      if (!this.directories.has(directoryOf(path))) this.directories.set(directoryOf(path), collection)
    }
    this.fill(collection, family)
  }

  private collectionOf(paths: string[], key: string): Collection | undefined {
    const known = paths.map((path) => this.endpoints.get(path)?.collection ?? this.directories.get(directoryOf(path)))
    return known.find((collection) => collection?.key === key)
  }

  /** Gives the rows that the family shows every field of its screens, and makes rows where it has none. */
  private fill(collection: Collection, family: Family) {
    const recipe = recipeOf(family)
    const filter = family.list?.filter
    const fixed = Object.entries(typeof filter === 'object' ? filter : {}).filter(
      ([field]) => field !== collection.state,
    )
    const belongs = (row: Row) => fixed.every(([field, value]) => !(field in row) || fits(row[field], value, field))
    const mine = collection.given ? collection.rows : collection.rows.filter(belongs)
    if (!mine.length) mine.push(...this.addRows(collection))
    mine.forEach((row, place) => {
      const subject = subjectOf(family, row, place, this.ours.has(family))
      if (!collection.given) for (const [field, value] of fixed) row[field] ??= value
      // Another edition may read the state under a name of its own.
      if (family.list?.state) row[family.list.state] ??= row[collection.state]
      for (const [field, make] of recipe)
        if (!(field in row)) row[field] = row[field.replace(/History$/, '')] ?? make(subject)
      this.index(collection, row)
      const { user, created } = subject
      if (belongs(row))
        this.samples.push({ id: row[collection.key], family, place, user, created, state: row[collection.state] })
    })
  }

  private addRows({ key, state, rows }: Collection): Row[] {
    const added = Array.from({ length: rowsPerFamily }, (_, place) => ({
      [key]: String(++this.lastId),
      [state]: states[place % states.length],
    }))
    rows.push(...added)
    return added
  }

  private list = ({ rows }: Collection, request: Row): Row[] => select(rows, request)

  /** The id's name differs between endpoints, so any value of the request may be it. */
  private one(collection: Collection, request: Row): Row {
    const found = Object.values(request)
      .map(this.find)
      .find((found) => found?.collection === collection)
    return found?.row ?? refuse('记录不存在或已被删除')
  }

  private save(collection: Collection, record: Row, user: User): string {
    const { key, state, rows } = collection
    const id = record[key]
    if (id) {
      Object.assign(this.one(collection, { id }), record)
      return id
    }
    const row: Row = { ...record, [key]: String(++this.lastId), [state]: record[state] || 0 }
    for (const field of Object.keys(rows[0] ?? {})) row[field] ||= written(field, row, user)
    rows.unshift(row)
    this.index(collection, row)
    return row[key]
  }

  private delete(collection: Collection, request: Row) {
    const row = this.one(collection, request)
    collection.rows.splice(collection.rows.indexOf(row), 1)
    this.byId.delete(String(row[collection.key]))
  }
}

/** What the server itself writes into a new record. */
function written(field: string, row: Row, user: User): unknown {
  if (/Create(Time|Date)$/.test(field)) return stamp()
  if (/Create(U|User)[Nn]ame$/.test(field)) return user.uName
  if (/Create(U|User)?(Id|id)$/.test(field)) return user.uId
  return row[field.replace(/History$/, '')] ?? row[field]
}
