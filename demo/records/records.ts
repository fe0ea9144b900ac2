import type { Family, ListDefinition, Row } from '../../src/records'
import { allPieces } from '../../src/records/family'
import { flowState } from '../../src/records/formats'
import { refuse, type Answer, type Call } from '../answers'
import { joined, type DemoArea, type Samples, type Store } from '../area'
import { sections } from '../areas/bidding/sections'
import { contracts } from '../areas/contracts/contracts'
import { projects } from '../areas/projects/projects'
import type { User } from '../server/people'
import { merged, secondCallsOf, type Second } from './calls'
import { Dice, stamp } from './random'
import { recipeOf, treeOf } from './samples'
import { filtersOf, fits, select, wishesOf } from './select'
import { isEveryday, subjectOf } from './subjects'
import { askedBy, offerOf, pickerOf, questionsOf, tabsOf } from './views'

type Does = 'list' | 'one' | 'save' | 'delete'

/** The records behind one group of endpoints, whichever families show them. */
export interface Collection {
  key: string
  /** The field of the flow state. */
  state: string
  /** Other editions read the state under names of their own. */
  otherStates: Set<string>
  rows: Row[]
  /** Rows written by hand: families add fields to them, and rows only where they would show none. */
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

const common: Store[] = [
  { service: '/pm/v1/project/', key: 'pId', state: 'state', rows: projects },
  { service: '/pm/v1/contract/', key: 'conId', state: 'conApprovalState', rows: contracts },
  { service: '/pm/v1/secInfo/', key: 'secId', state: 'secFlowState', rows: sections },
]

/** A family, one of its tabs or one of its pickers, with the records that it shows. */
interface View {
  family: Family
  collection: Collection
  /** A picker only borrows its rows. */
  borrowed?: boolean
}

/** Who writes a record knows it best, so theirs are the key and the state of a store that several share. */
const rank = ({ form, details, list }: Family) => (form ? 0 : details?.task ? 1 : 2) + (list ? 0 : 0.5)

/** The field of the flow state, whether a card shows it as its badge or in a line. */
function stateOf({ list }: Family) {
  const field = list?.state ?? list?.lines.find(([, , format]) => format === flowState)?.[1]
  return typeof field === 'string' ? field : undefined
}

const fixedFilter = ({ list }: Family) => wishesOf(typeof list?.filter === 'object' ? list.filter : {})

/** What a row holds that a filter finds. */
const meeting = (filters: [string, unknown][]): Row =>
  Object.fromEntries(filters.map(([field, wanted]) => [field, Array.isArray(wanted) ? wanted[0] : wanted]))

function reading(family: Family, read: () => void) {
  try {
    read()
  } catch (cause) {
    throw new Error(`The demo platform can't read ${family.directory}: ${cause}`, { cause })
  }
}

/** Every endpoint of the common form: lists by page and filter, one by id, create or update, delete. */
export class Records {
  private endpoints = new Map<string, { collection: Collection; does: Does }>()
  private directories = new Map<string, Collection[]>()
  private trees = new Map<string, Row[]>()
  private lists = new Map<string, ListDefinition>()
  private seconds = new Map<string, { family: Family; second: Second }[]>()
  private byId = new Map<string, { collection: Collection; row: Row }>()
  private views: View[] = []
  private byHand: Samples
  readonly samples: Sample[] = []
  private lastId = 100_000
  /** The directories whose sample records the demo accounts work on; colleagues handle the others. */
  readonly ours: Set<string>

  constructor(
    readonly families: Family[],
    private areas: DemoArea[] = [],
  ) {
    this.ours = new Set(families.filter(isEveryday).map(({ directory }) => directory))
    this.byHand = joined(
      areas.map(({ samples }) => samples),
      'has its samples twice',
    )
    for (const store of [...common, ...areas.flatMap(({ stores }) => stores ?? [])]) this.give(store)
    this.serve('/pm/v1/secInfo/getSecInfoByPId', 'list', this.directories.get('/pm/v1/secInfo/')![0]!)

    const readers = areas.flatMap(({ readers }) => readers ?? [])
    const reads = ({ directory }: Family) => Number(readers.some((beginning) => directory.startsWith(beginning)))
    const ranked = families.toSorted((one, other) => reads(one) - reads(other) || rank(one) - rank(other))
    for (const family of ranked) reading(family, () => tabsOf(family).forEach((tab) => this.learn(tab)))
    for (const family of ranked) reading(family, () => this.offer(family))
    for (const family of ranked) reading(family, () => this.borrow(family))
    // Rows that came later get the fields of the families that were there before.
    for (const view of this.views) reading(view.family, () => this.fill(view, true))
    this.checkNames()
  }

  find = (id: unknown) => this.byId.get(String(id))

  /** The store behind an endpoint, or behind a family's directory: the rows themselves, not copies. */
  rows = (name: string): Row[] => this.named(name).rows

  /** Adds a record to such a store, as the server does by itself. */
  add(name: string, values: Row): Row {
    const collection = this.named(name)
    const row = this.addRow(collection, { [collection.state]: 0, ...values })
    collection.rows.unshift(collection.rows.pop()!)
    for (const view of this.views) if (view.collection === collection) this.fill(view)
    return row
  }

  /** A sample record of a family once more, under an id of its own. */
  copy(directory: string, key?: string, values?: Row): Row {
    const samples = this.samples.filter(({ family }) => family.directory === directory)
    const sample = samples.find(({ id }) => this.find(id)?.collection.key === key) ?? samples[0]
    const { collection, row } = this.find(sample?.id) ?? refuse(`没有样例数据：${directory}`)
    const id = String(++this.lastId)
    const ids = Object.keys(row).filter((field) => row[field] === sample!.id)
    const own = Object.fromEntries(ids.map((field) => [field, id]))
    return this.addRow(collection, { ...structuredClone(row), ...own, ...values })
  }

  answer(path: string): Answer | undefined {
    const tree = this.trees.get(path)
    if (tree) return () => tree
    if (this.seconds.has(path) && !this.endpoints.has(path)) return (request) => this.second(path, request)
    const collection = this.behind(path)
    const does = this.endpoints.get(path)?.does ?? doesOf(path)
    if (!collection || !does) return
    if (does === 'list') return (request) => this.list(collection, request, this.lists.get(path))
    if (does !== 'save') return (request) => this[does](collection, request)
    return (request, call) => this.save(collection, request, path, call)
  }

  private behind = (path: string) =>
    this.endpoints.get(path)?.collection ?? this.directories.get(directoryOf(path))?.[0]

  private named(name: string): Collection {
    const collection = this.views.find(({ family }) => family.directory === name)?.collection ?? this.behind(name)
    if (!collection) throw new Error(`No records stand behind ${name}`)
    return collection
  }

  /** A slip in an area's tables would only be ignored. */
  private checkNames() {
    for (const directory of Object.keys(this.byHand))
      if (!this.views.some(({ family }) => family.directory === directory))
        throw new Error(`There are samples for ${directory}, but no such family or picker`)
    for (const path of this.areas.flatMap(({ saved }) => Object.keys(saved ?? {})))
      if (!this.answer(path)) throw new Error(`Something follows on ${path}, but nothing saves there`)
  }

  private give({ service, key, state = key.replace(/(Id)?$/, 'State'), rows }: Store) {
    const others = this.directories.get(service) ?? []
    if (others.some((other) => other.key === key)) throw new Error(`${service} has its rows twice`)
    const collection: Collection = { key, state, otherStates: new Set(), rows: [], given: true }
    this.directories.set(service, [...others, collection])
    for (const row of structuredClone(rows)) this.addRow(collection, row)
  }

  private addRow(collection: Collection, row: Row): Row {
    row[collection.key] ??= String(++this.lastId)
    if (this.find(row[collection.key])) throw new Error(`Two records have the id ${row[collection.key]}`)
    collection.rows.push(row)
    this.index(collection, row)
    return row
  }

  private index(collection: Collection, row: Row) {
    this.byId.set(String(row[collection.key]), { collection, row })
  }

  /** An endpoint stays with the records that it was first found with. */
  private serve(path: string, does: Does, collection: Collection) {
    const known = this.endpoints.get(path)
    if (known && does === 'save' && known.collection.key !== collection.key)
      throw new Error(`${path} saves records by ${known.collection.key} already`)
    if (known) return
    this.endpoints.set(path, { collection, does })
    const beside = this.directories.get(directoryOf(path)) ?? []
    if (!beside.includes(collection)) this.directories.set(directoryOf(path), [...beside, collection])
  }

  private learn(family: Family, borrowed = false) {
    const { list, details, form, key } = family
    const endpoints = (
      [
        [form?.save.path, 'save'],
        [details?.load?.path, 'one'],
        [form?.edit?.load?.path, 'one'],
        [list?.load.path, 'list'],
      ] as const
    ).flatMap(([path, does]) => (path ? [{ path, does }] : []))
    const paths = endpoints.map(({ path }) => path)
    const known = paths.flatMap((path) => this.endpoints.get(path)?.collection ?? [])
    const beside = paths.flatMap((path) => this.directories.get(directoryOf(path)) ?? [])
    const own = [...known, ...beside].find((collection) => collection.key === key)
    // Who only reads another family's records may know them by a key of its own.
    const read = form ? undefined : (known[0] ?? beside.find(({ given }) => given && borrowed && key === 'id'))
    const state = stateOf(family) ?? key.replace(/(Id)?$/, 'State')
    const collection = own ?? read ?? { key, state, otherStates: new Set(), rows: [], given: false }
    for (const { path, does } of endpoints) this.serve(path, does, collection)

    if (list?.dialect || list?.paging === 'none') this.lists.set(list.load.path, list)
    for (const [path, second] of secondCallsOf(family))
      this.seconds.set(path, [...(this.seconds.get(path) ?? []), { family, second }])

    const listed = list && this.behind(list.load.path)
    for (const shown of new Set([listed ?? collection, collection])) {
      const view = { family, collection: shown, borrowed }
      if (list?.state) shown.otherStates.add(list.state)
      this.views.push(view)
      this.stock(view)
      this.fill(view)
      if (shown === listed) this.branch(view)
    }
  }

  /** Two children for the first rows of a tree that is asked for level by level. */
  private branch(view: View) {
    const { family, collection } = view
    const { below } = family.list!
    if (!below?.filter || collection.given) return
    for (const node of this.shownBy(view).slice(0, 3)) {
      const filter = meeting(wishesOf(below.filter(node, {})))
      const level = {
        ...view,
        borrowed: true,
        family: { ...family, list: { ...family.list!, ...below.differences, filter } },
      }
      // Without the children's mark every row would pass for a child.
      for (const row of collection.rows) for (const field in filter) row[field] ??= ''
      if (this.shownBy(level).length) continue
      const apart = Object.fromEntries(fixedFilter(family).map(([field]) => [field, '']))
      for (const state of [7, 7])
        this.addRow(collection, { ...apart, [collection.state]: state, pId: node.pId, ...filter })
      this.fill(level)
    }
  }

  /** Rows and trees that a form offers: whichever project is chosen, its pickers have an approved record. */
  private offer(family: Family) {
    for (const field of askedBy(family)) {
      if (field.kind === 'tree') this.trees.set(field.load.path, treeOf(field))
      const offer = offerOf(field)
      if (!offer) continue
      const picker = pickerOf(offer)
      this.learn(picker, true)
      const collection = this.behind(picker.directory)!
      for (const { pId, request } of questionsOf(offer)) {
        if (select(collection.rows, request).length) continue
        const wanted = meeting(filtersOf(collection.rows, request))
        const like = collection.given ? collection.rows.find((row) => row.pId === pId) : undefined
        this.addRow(collection, { ...like, [collection.key]: undefined, pId, [collection.state]: 7, ...wanted })
      }
    }
  }

  /** Cards that a second call takes from another family's list find their lines there. */
  private borrow(family: Family) {
    for (const piece of allPieces(family.details?.pieces)) {
      if (Array.isArray(piece) || piece.kind !== 'cards' || !piece.load) continue
      const { load, title = '' } = piece
      const collection = this.endpoints.get(load.path)?.collection
      if (!collection) continue
      const cards = {
        directory: load.path,
        name: family.name,
        key: collection.key,
        list: { load, title, lines: piece.lines, badge: piece.badge },
      }
      this.views.push({ family: cards, collection, borrowed: true })
    }
  }

  /** The rows that a view shows, or will once they have its filter's fields. */
  private shownBy({ family, collection }: View): Row[] {
    const fixed = fixedFilter(family)
    return collection.rows.filter((row) =>
      fixed.every(([field, value]) => !(field in row) || fits(row[field], value, field)),
    )
  }

  /** Makes rows where a view has none, or its area has written some. */
  private stock(view: View) {
    const { family, collection } = view
    const { key, state, rows, given } = collection
    const first = !this.views.some((other) => other !== view && other.family.directory === family.directory)
    const written = first ? this.byHand[family.directory]?.rows : undefined
    const add = (row: Row, place: number) => this.addRow(collection, { [state]: states[place % states.length], ...row })
    structuredClone(written)?.forEach(add)
    if (this.shownBy(view).length) return
    const wanted = meeting(given ? filtersOf(rows, meeting(fixedFilter(family))) : fixedFilter(family))
    const like = given ? rows.slice(0, 8) : Array.from({ length: rowsPerFamily }, () => ({}))
    like.forEach((row, place) => add({ ...structuredClone(row), [key]: undefined, ...wanted }, place))
  }

  /** Gives the rows that a view shows every field of its screens. The last time, they become its samples. */
  private fill(view: View, last = false) {
    const { family, collection, borrowed } = view
    const recipe = recipeOf(family)
    const words = Object.entries(this.byHand[family.directory]?.words ?? {})
    const fixed = collection.given ? {} : meeting(fixedFilter(family))
    this.shownBy(view).forEach((row, place) => {
      const subject = subjectOf(family, row, place, this.ours.has(family.directory))
      const id = row[collection.key]
      for (const [field, value] of Object.entries(fixed)) row[field] ??= value
      for (const field of collection.otherStates) row[field] ??= row[collection.state]
      for (const [field, word] of words)
        if (!(field in row)) row[field] = Array.isArray(word) ? word[place % word.length] : word(subject)
      if (!/^(p|con|sec)Id$/.test(family.key)) row[family.key] ??= id
      for (const [field, make] of recipe)
        if (!(field in row)) row[field] = row[field.replace(/History$/, '')] ?? make(subject)
      const { user, created } = subject
      if (last && !borrowed) this.samples.push({ id, family, place, user, created, state: row[collection.state] })
    })
  }

  private list({ rows }: Collection, request: Row, { dialect = {}, paging }: Partial<ListDefinition> = {}) {
    const asked = { ...request, page: request[dialect.page ?? 'page'], size: request[dialect.size ?? 'size'] }
    const found = select(rows, asked, paging === 'none')
    return dialect.rows ? { [dialect.rows]: found, total: select(rows, { ...asked, page: '' }, true).length } : found
  }

  /** About the record that the request names; the same at every call. */
  private second(path: string, request: Row) {
    const named = Object.values(request).map(this.find).find(Boolean)?.row
    const answers = this.seconds.get(path)!.map(({ family, second }) => {
      const record = named ?? this.rows(family.directory)[0] ?? {}
      const dice = new Dice(path + JSON.stringify(request))
      return second(record, { ...subjectOf(family, record, 0, false), dice })
    })
    return answers.reduce(merged)
  }

  /** The id's name differs between endpoints, so any value of the request may be it. */
  private one(collection: Collection, request: Row): Row {
    const found = Object.values(request)
      .map(this.find)
      .find((found) => found?.collection === collection)
    return found?.row ?? refuse('记录不存在或已被删除')
  }

  private save(collection: Collection, record: Row, path: string, call: Call): string {
    const id = record[collection.key]
    const row = id ? Object.assign(this.one(collection, { id }), record) : this.create(collection, record, call.user)
    for (const { saved } of this.areas) saved?.[path]?.(row, call)
    return row[collection.key]
  }

  private create(collection: Collection, record: Row, user: User): Row {
    const { key, state, otherStates, rows } = collection
    const row: Row = { ...record, [key]: String(++this.lastId), [state]: record[state] || 0 }
    for (const field of otherStates) row[field] ??= row[state]
    for (const { family } of this.views.filter((view) => view.collection === collection))
      if (rows[0]?.[family.key] === rows[0]?.[key]) row[family.key] ||= row[key]
    for (const field of Object.keys(rows[0] ?? {})) row[field] ||= written(field, row, user)
    rows.unshift(row)
    this.index(collection, row)
    return row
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
