import type { Family, ListDefinition, Row } from '../../src/records'
import { allPieces } from '../../src/records/family'
import { flowState } from '../../src/records/formats'
import { joined, type DemoArea, type Samples } from '../area'
import type { User } from '../server/people'
import { secondCallsOf, type Second } from './calls'
import { usualState, type Collection, type Collections } from './collections'
import { recipeOf, treeOf } from './samples'
import { filtersOf, fits, select, wishesOf } from './select'
import { isEveryday, subjectOf } from './subjects'
import { askedBy, offerOf, pickerOf, questionsOf, tabsOf } from './views'

const rowsPerFamily = 23

/**
 * The rows take these flow states in turn, so that every list shows drafts, running, sent-back and approved records.
 */
const states = [1, 7, 0, 7, 2, 7, 1, 7]

export interface Sample {
  id: string
  family: Family
  /** Place among the family's rows, the newest first. */
  index: number
  user: User
  created: string
  state: unknown
}

/** A family, one of its tabs or one of its pickers, with the records that it shows. */
interface View {
  family: Family
  collection: Collection
  /** The view only shows rows that belong elsewhere, as a picker does. They don't become its samples. */
  borrowed?: boolean
}

/**
 * The lower its rank, the earlier a family is learned. The first family of a shared store sets its key and state field,
 * and one with a form knows them best.
 */
const rank = ({ form, details, list }: Family) => (form ? 0 : details?.task ? 1 : 2) + (list ? 0 : 0.5)

/** The field of the flow state, whether a card shows it as its badge or in a line. */
function stateOf({ list }: Family) {
  const field = list?.state ?? list?.lines.find(([, , format]) => format === flowState)?.[1]
  return typeof field === 'string' ? field : undefined
}

export const fixedFilter = ({ list }: Family) => wishesOf(typeof list?.filter === 'object' ? list.filter : {})

/** The values that a row needs to pass these filters. */
export const meeting = (filters: [string, unknown][]): Row =>
  Object.fromEntries(filters.map(([field, wanted]) => [field, Array.isArray(wanted) ? wanted[0] : wanted]))

function reading(family: Family, read: () => void) {
  try {
    read()
  } catch (cause) {
    throw new Error(`The demo platform can't read ${family.directory}: ${cause}`, { cause })
  }
}

/**
 * Works out from the definitions which records stand behind which endpoint, and makes the rows that the screens show.
 * The README beside this file explains the passes.
 */
export class Stock {
  readonly trees = new Map<string, Row[]>()
  readonly lists = new Map<string, ListDefinition>()
  readonly seconds = new Map<string, { family: Family; second: Second }[]>()
  readonly views: View[] = []
  readonly samples: Sample[] = []
  /** The families whose sample records the demo accounts create and approve. Sample colleagues handle all others. */
  readonly ours: Set<string>
  private byHand: Samples

  constructor(
    private collections: Collections,
    families: Family[],
    areas: DemoArea[],
  ) {
    this.ours = new Set(families.filter(isEveryday).map(({ directory }) => directory))
    this.byHand = joined(
      areas.map(({ samples }) => samples),
      'has its samples twice',
    )

    const readers = areas.flatMap(({ readers }) => readers ?? [])
    const reads = ({ directory }: Family) => Number(readers.some((beginning) => directory.startsWith(beginning)))
    const ranked = families.toSorted((one, other) => reads(one) - reads(other) || rank(one) - rank(other))
    // Each pass must be through all families before the next begins: pickers and cards use other families' stores.
    for (const family of ranked) reading(family, () => tabsOf(family).forEach((tab) => this.learn(tab)))
    for (const family of ranked) reading(family, () => this.offer(family))
    for (const family of ranked) reading(family, () => this.borrow(family))
    // Rows that were added after a view was first filled still lack its fields.
    for (const view of this.views) reading(view.family, () => this.fill(view, true))
    // Without this check, samples under a misspelled directory would be silently ignored.
    for (const directory of Object.keys(this.byHand))
      if (!this.views.some(({ family }) => family.directory === directory))
        throw new Error(`There are samples for ${directory}, but no such family or picker`)
  }

  /** Finds or makes the store behind a family's endpoints, and gives it rows that the family can show. */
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
    const known = paths.flatMap((path) => this.collections.endpoints.get(path)?.collection ?? [])
    const beside = paths.flatMap((path) => this.collections.beside(path))
    const own = [...known, ...beside].find((collection) => collection.key === key)
    // A family without a form may call the id by another name than the store's owner does. It still shares the store of
    // its endpoint. A picker whose key is unknown ('id') takes the hand-written store of its service.
    const read = form ? undefined : (known[0] ?? beside.find(({ given }) => given && borrowed && key === 'id'))
    const state = stateOf(family) ?? usualState(key)
    const collection = own ?? read ?? { key, state, otherStates: new Set(), rows: [], given: false }
    for (const { path, does } of endpoints) this.collections.serve(path, does, collection)

    if (list?.dialect || list?.paging === 'none') this.lists.set(list.load.path, list)
    for (const [path, second] of secondCallsOf(family))
      this.seconds.set(path, [...(this.seconds.get(path) ?? []), { family, second }])

    const listed = list && this.collections.behind(list.load.path)
    for (const shown of new Set([listed ?? collection, collection])) {
      const view = { family, collection: shown, borrowed }
      if (list?.state) shown.otherStates.add(list.state)
      this.views.push(view)
      this.supply(view)
      this.fill(view)
      if (shown === listed) this.branch(view)
    }
  }

  /** In a tree that is loaded level by level, gives each of the first three rows two children. */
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
      // A row that lacks the filter's field (`parentId`, say) counts as matching, and would pass for a child.
      for (const row of collection.rows) for (const field in filter) row[field] ??= ''
      if (this.shownBy(level).length) continue
      const apart = Object.fromEntries(fixedFilter(family).map(([field]) => [field, '']))
      for (const state of [7, 7])
        this.collections.addRow(collection, { ...apart, [collection.state]: state, pId: node.pId, ...filter })
      this.fill(level)
    }
  }

  /** Makes the rows and trees that a form offers. Whichever project is chosen, its pickers find an approved record. */
  private offer(family: Family) {
    for (const field of askedBy(family)) {
      if (field.kind === 'tree') this.trees.set(field.load.path, treeOf(field))
      const offer = offerOf(field)
      if (!offer) continue
      const picker = pickerOf(offer)
      this.learn(picker, true)
      const collection = this.collections.behind(picker.directory)!
      for (const { pId, request } of questionsOf(offer)) {
        if (select(collection.rows, request).length) continue
        const wanted = meeting(filtersOf(collection.rows, request))
        const like = collection.given ? collection.rows.find((row) => row.pId === pId) : undefined
        this.collections.addRow(collection, {
          ...like,
          [collection.key]: undefined,
          pId,
          [collection.state]: 7,
          ...wanted,
        })
      }
    }
  }

  /** Details may show cards from another family's list. This adds a view, so that those rows get the cards' fields. */
  private borrow(family: Family) {
    for (const piece of allPieces(family.details?.pieces)) {
      if (Array.isArray(piece) || piece.kind !== 'cards' || !piece.load) continue
      const { load, title = '' } = piece
      const collection = this.collections.endpoints.get(load.path)?.collection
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

  /**
   * The rows that pass a view's filter. A row that lacks a filtered field passes too, since `fill` may still set it.
   */
  private shownBy({ family, collection }: View): Row[] {
    const fixed = fixedFilter(family)
    return collection.rows.filter((row) =>
      fixed.every(([field, value]) => !(field in row) || fits(row[field], value, field)),
    )
  }

  /** Adds the rows that an area wrote for this family. If the view still shows none, adds rows that pass its filter. */
  private supply(view: View) {
    const { family, collection } = view
    const { key, state, rows, given } = collection
    const first = !this.views.some((other) => other !== view && other.family.directory === family.directory)
    const written = first ? this.byHand[family.directory]?.rows : undefined
    const add = (row: Row, index: number) =>
      this.collections.addRow(collection, { [state]: states[index % states.length], ...row })
    structuredClone(written)?.forEach(add)
    if (this.shownBy(view).length) return
    const wanted = meeting(given ? filtersOf(rows, meeting(fixedFilter(family))) : fixedFilter(family))
    const like = given ? rows.slice(0, 8) : Array.from({ length: rowsPerFamily }, () => ({}))
    like.forEach((row, index) => add({ ...structuredClone(row), [key]: undefined, ...wanted }, index))
  }

  /** Gives a view's rows every field that its screens need, and overwrites none. With `last`, lists them as samples. */
  fill(view: View, last = false) {
    const { family, collection, borrowed } = view
    const recipe = recipeOf(family)
    const words = Object.entries(this.byHand[family.directory]?.words ?? {})
    const fixed = collection.given ? {} : meeting(fixedFilter(family))
    this.shownBy(view).forEach((row, index) => {
      const subject = subjectOf(family, row, index, this.ours.has(family.directory))
      const id = row[collection.key]
      for (const [field, value] of Object.entries(fixed)) row[field] ??= value
      for (const field of collection.otherStates) row[field] ??= row[collection.state]
      for (const [field, word] of words)
        if (!(field in row)) row[field] = Array.isArray(word) ? word[index % word.length] : word(subject)
      if (!/^(p|con|sec)Id$/.test(family.key)) row[family.key] ??= id
      for (const [field, make] of recipe)
        if (!(field in row)) row[field] = row[field.replace(/History$/, '')] ?? make(subject)
      const { user, created } = subject
      if (last && !borrowed) this.samples.push({ id, family, index, user, created, state: row[collection.state] })
    })
  }
}
