import type { Family, Row } from '../../src/records'
import { refuse, page, type Answer } from '../answers'
import { users, type User } from '../people'
import { contracts, projects, sections } from '../projects'
import { Dice, moment, stamp } from './random'
import { recipeOf } from './samples'
import type { Subject } from './words'

type Does = 'list' | 'one' | 'save' | 'delete'

/** The records behind one group of endpoints, whichever families show them. */
export interface Collection {
  key: string
  /** The field of the flow state. */
  state: string
  rows: Row[]
  families: Family[]
  /** Rows written by hand: families add fields to them, not rows. */
  given: boolean
}

const rowsPerFamily = 23

/** Flow states in turn, so that every list shows each of them. */
const states = [1, 7, 0, 7, 2, 7, 1, 7]

/** Who of the demo accounts created a record, by their place; nobody at -1. */
const starters = [0, 0, -1, 1, 0, 0, -1, 2]

const paging = new Set(['page', 'size', 'sortFiled', 'sortType'])

const directoryOf = (path: string) => path.slice(0, path.lastIndexOf('/') + 1)

/** What a function of the usual name does. */
function doesOf(path: string): Does | undefined {
  const name = path.slice(path.lastIndexOf('/') + 1)
  if (/^delete/i.test(name)) return 'delete'
  if (/^(create|save)/i.test(name)) return 'save'
  if (/List$|ByPage$|^getAll/.test(name)) return 'list'
  return /^get\w+By\w*Id$/i.test(name) ? 'one' : undefined
}

/** Codes and ids are compared whole, words are looked for in the text. */
function fits(value: unknown, wanted: unknown, field: string): boolean {
  if (Array.isArray(wanted)) return !wanted.length || wanted.some((one) => fits(value, one, field))
  const whole = typeof wanted !== 'string' || /(Id|State|Status|Type|Category|Year)$/i.test(field)
  return whole ? String(value) === String(wanted) : String(value ?? '').includes(wanted as string)
}

export interface Sample {
  id: string
  family: Family
  user: User
  created: string
  state: unknown
}

/** Every endpoint of the common form: lists by page and filter, one by id, create or update, delete. */
export class Records {
  private endpoints = new Map<string, { collection: Collection; does: Does }>()
  private directories = new Map<string, Collection>()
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
    this.endpoints.set('/pm/v1/secInfo/getSecInfoByPId', { collection: this.directories.get('/pm/v1/secInfo/')!, does: 'list' })
    families.forEach((family) => this.learn(family))
  }

  find = (id: unknown) => this.byId.get(String(id))

  answer(path: string): Answer | undefined {
    const known = this.endpoints.get(path)
    const collection = known?.collection ?? this.directories.get(directoryOf(path))
    const does = known?.does ?? doesOf(path)
    return collection && does && ((request, { user }) => this[does](collection, request, user))
  }

  private give(directory: string, key: string, state: string, rows: Row[]) {
    const collection: Collection = { key, state, rows: structuredClone(rows), families: [], given: true }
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
    const collection = this.collectionOf(paths.map(([path]) => path), key) ?? {
      key,
      state: list?.state ?? key.replace(/Id$/, 'State'),
      rows: [],
      families: [],
      given: false,
    }
    for (const [path, does] of paths) {
      this.endpoints.set(path, { collection, does })
      if (!this.directories.has(directoryOf(path))) this.directories.set(directoryOf(path), collection)
    }
    collection.families.push(family)
    this.fill(collection, family)
  }

  private collectionOf(paths: string[], key: string): Collection | undefined {
    const known = paths.map((path) => this.endpoints.get(path)?.collection ?? this.directories.get(directoryOf(path)))
    return known.find((collection) => collection?.key === key)
  }

  /** Gives the rows that the family shows every field of its screens, and makes rows where it has none. */
  private fill(collection: Collection, family: Family) {
    const recipe = recipeOf(family)
    const { filter } = family.list ?? {}
    const fixed = Object.entries(typeof filter === 'function' ? {} : (filter ?? {})).filter(([field]) => field !== collection.state)
    const belongs = (row: Row) => fixed.every(([field, value]) => !(field in row) || fits(row[field], value, field))
    let mine = collection.given ? collection.rows : collection.rows.filter(belongs)
    if (!mine.length) {
      mine = Array.from({ length: rowsPerFamily }, (_, place) => ({
        [collection.key]: String(++this.lastId),
        [collection.state]: states[place % states.length],
      }))
      collection.rows.push(...mine)
    }
    mine.forEach((row, place) => {
      const subject = subjectOf(family, row, place, this.ours.has(family))
      if (!collection.given) for (const [field, value] of fixed) row[field] ??= value
      for (const [field, make] of recipe) if (!(field in row)) row[field] = row[field.replace(/History$/, '')] ?? make(subject)
      this.index(collection, row)
      const { user, created } = subject
      if (belongs(row)) this.samples.push({ id: row[collection.key], family, user, created, state: row[collection.state] })
    })
  }

  private list({ rows }: Collection, { sortFiled, sortType, ...request }: Row): Row[] {
    const filters = Object.entries(request).filter(
      ([field, value]) => !paging.has(field) && value !== '' && value !== null && rows.some((row) => field in row),
    )
    const found = rows.filter((row) => filters.every(([field, wanted]) => fits(row[field], wanted, field)))
    if (sortFiled) {
      const turn = /^asc$/i.test(sortType) ? 1 : -1
      found.sort((a, b) => turn * String(a[sortFiled] ?? '').localeCompare(String(b[sortFiled] ?? ''), 'zh', { numeric: true }))
    }
    return request.page || filters.length ? page(found, request) : found
  }

  /** The id's name differs between endpoints, so any value of the request may be it. */
  private one(collection: Collection, request: Row): Row {
    const found = Object.values(request).map(this.find).find((found) => found?.collection === collection)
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

function subjectOf(family: Family, row: Row, place: number, ours: boolean): Subject {
  const dice = new Dice(family.directory + place)
  const age = place * 3 + 1
  const project = projects.find(({ pId }) => pId === row.pId) ?? dice.pick(projects.filter(({ pStatus }) => pStatus))
  return {
    project,
    contract: contracts.find(({ pId }) => pId === project.pId)!,
    section: sections.find(({ pId }) => pId === project.pId)!,
    user: (ours && users[starters[place % starters.length]!]) || dice.pick(users.slice(4, 9)),
    created: moment(age, dice.between(500, 900)),
    age,
    kind: family.name,
    dice,
  }
}
