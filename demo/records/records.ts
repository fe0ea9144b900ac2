import type { Family, ListDefinition, Row } from '../../src/records'
import { refuse, type Answer, type Call } from '../answers'
import type { DemoArea, Store } from '../area'
import { sections } from '../areas/bidding/sections'
import { contracts } from '../areas/contracts/contracts'
import { projects } from '../areas/projects/projects'
import type { User } from '../server/people'
import { merged } from './calls'
import { Collections, doesOf, type Collection } from './collections'
import { Database } from './database'
import { joinedTo } from './joined'
import { Dice, stamp } from './random'
import { select } from './select'
import { fixedFilter, meeting, Stock, type Sample } from './stock'
import { subjectOf } from './subjects'

const common: Store[] = [
  { service: '/pm/v1/project/', key: 'pId', state: 'state', rows: projects },
  { service: '/pm/v1/contract/', key: 'conId', state: 'conApprovalState', rows: contracts },
  { service: '/pm/v1/secInfo/', key: 'secId', state: 'secFlowState', rows: sections },
]

/** Answers the usual endpoints of all families: a list by page and filter, one record by id, a save, a delete. */
export class Records {
  private collections = new Collections()
  readonly database: Database
  private stock: Stock
  readonly samples: Sample[]
  readonly ours: Set<string>

  constructor(
    readonly families: Family[],
    private areas: DemoArea[] = [],
  ) {
    const { collections } = this
    this.database = new Database(families, (id) => !!collections.find(id), collections.nextId)
    for (const store of [...common, ...areas.flatMap(({ stores }) => stores ?? [])]) collections.give(store)
    collections.serve('/pm/v1/secInfo/getSecInfoByPId', 'list', collections.behind('/pm/v1/secInfo/')!)
    this.stock = new Stock(collections, families, areas)
    this.samples = this.stock.samples
    this.ours = this.stock.ours
    for (const path of areas.flatMap(({ saved }) => Object.keys(saved ?? {})))
      if (!this.answer(path)) throw new Error(`Something follows on ${path}, but nothing saves there`)
  }

  find = (id: unknown) => this.collections.find(id)

  /** The rows of a store, named by an endpoint's path or a family's directory. Changing them changes the store. */
  rows = (name: string): Row[] => this.named(name).rows

  /** Changes a record as a save does, for saves that an area answers by hand. */
  change(id: unknown, sent: Row, user: User): Row {
    const { collection, row } = this.find(id) ?? refuse('记录不存在或已被删除')
    return this.write(collection, row, sent, user)
  }

  /** Gives all records the form that a save gives them. Until this has run, they are as the areas made them. */
  settle() {
    for (const { key, rows } of this.collections.all()) for (const row of rows) this.database.settle(row, key)
  }

  /** Adds a record as if the server had created it. Fields that `values` leaves out get sample values. */
  add(name: string, values: Row): Row {
    const collection = this.named(name)
    const row = this.collections.addFirst(collection, { [collection.state]: 0, ...values })
    for (const view of this.stock.views) if (view.collection === collection) this.stock.fill(view)
    return this.database.settle(row, collection.key)
  }

  /** Copies one of a family's sample records under a new id. */
  copy(directory: string, key?: string, values?: Row): Row {
    const samples = this.samples.filter(({ family }) => family.directory === directory)
    const sample = samples.find(({ id }) => this.find(id)?.collection.key === key) ?? samples[0]
    const { collection, row } = this.find(sample?.id) ?? refuse(`没有样例数据：${directory}`)
    const id = this.collections.nextId()
    const ids = Object.keys(row).filter((field) => row[field] === sample!.id)
    const own = Object.fromEntries(ids.map((field) => [field, id]))
    const copy = { ...structuredClone(row), ...own, ...values }
    return this.database.settle(this.collections.addRow(collection, copy), collection.key)
  }

  answer(path: string): Answer | undefined {
    const tree = this.stock.trees.get(path)
    if (tree) return () => tree
    if (this.stock.seconds.has(path) && !this.collections.endpoints.has(path))
      return (request) => this.second(path, request)
    const collection = this.collections.behind(path)
    const does = this.collections.endpoints.get(path)?.does ?? doesOf(path)
    if (!collection || !does) return
    return {
      list: (request: Row) => this.list(collection, request, this.stock.lists.get(path)),
      one: (request: Row) => this.answered(collection, this.collections.one(collection, request)),
      save: (request: Row, call: Call) => this.save(collection, request, path, call),
      delete: (request: Row) => this.collections.delete(collection, request),
    }[does]
  }

  private answered = ({ key }: Collection, row: Row): Row => ({ ...joinedTo(row, key, this.find), ...row })

  private named(name: string): Collection {
    const collection =
      this.stock.views.find(({ family }) => family.directory === name)?.collection ?? this.collections.behind(name)
    if (!collection) throw new Error(`No records stand behind ${name}`)
    return collection
  }

  private list(collection: Collection, request: Row, { dialect = {}, paging }: Partial<ListDefinition> = {}) {
    const { rows } = collection
    const asked = { ...request, page: request[dialect.page ?? 'page'], size: request[dialect.size ?? 'size'] }
    const found = select(rows, asked, paging === 'none').map((row) => this.answered(collection, row))
    return dialect.rows ? { [dialect.rows]: found, total: select(rows, { ...asked, page: '' }, true).length } : found
  }

  /** Answers a second call about the record that the request names. The same request always gets the same answer. */
  private second(path: string, request: Row) {
    const named = Object.values(request).map(this.find).find(Boolean)?.row
    const answers = this.stock.seconds.get(path)!.map(({ family, second }) => {
      const record = named ?? this.rows(family.directory)[0] ?? {}
      const dice = new Dice(path + JSON.stringify(request))
      return second(record, { ...subjectOf(family, record, 0, false), dice })
    })
    return answers.reduce(merged)
  }

  private save(collection: Collection, record: Row, path: string, call: Call): string {
    const { key } = collection
    const row = record[key]
      ? this.collections.one(collection, { id: record[key] })
      : this.collections.addFirst(collection, this.kindOf(record, path))
    this.write(collection, row, record, call.user)
    if (!record[key]) this.complete(collection, row, call.user)
    for (const { saved } of this.areas) saved?.[path]?.(row, call, record)
    return row[key]
  }

  /** Writes what was sent, without what an answer had joined from other records: the store has no columns for that. */
  private write(collection: Collection, row: Row, sent: Row, user: User): Row {
    const joined = joinedTo(sent, collection.key, this.find)
    const isOwn = (member: string) => !(member in joined) || collection.rows.some((other) => member in other)
    const own = Object.fromEntries(Object.entries(sent).filter(([member]) => isOwn(member)))
    return this.database.write(row, collection.key, own, user)
  }

  /** What the list of a new record's form asks for. The form doesn't send all of it, as the server knows its kind. */
  private kindOf({ tCode }: Row, path: string): Row {
    const own = this.stock.views.find(({ family: { form, code } }) => form?.save.path === path && code === tCode)
    return own ? meeting(fixedFilter(own.family)) : {}
  }

  /** Gives a new record what the server itself writes, and all other fields of its store. */
  private complete(collection: Collection, row: Row, user: User) {
    const { key, state, otherStates, rows } = collection
    const [, other = {}] = rows
    row[state] ||= 0
    for (const field of otherStates) row[field] ??= row[state]
    for (const { family } of this.stock.views.filter((view) => view.collection === collection))
      if (other[family.key] === other[key]) row[family.key] ||= row[key]
    for (const field of Object.keys(other))
      row[field] ||= written(field, row, user) ?? (other[field] instanceof Array ? [] : null)
  }
}

/** What the server itself writes into a new record. */
function written(field: string, row: Row, user: User): unknown {
  if (/Create(Time|Date)$/.test(field)) return stamp()
  if (/Create(U|User)[Nn]ame$/.test(field)) return user.uName
  if (/Create(U|User)?(Id|id)$/.test(field)) return user.uId
  return row[field.replace(/History$/, '')] ?? row[field]
}
