import type { CardDefinition, Cell, Env, Family, Format, Piece, Row } from '../../src/records'
import type { Field, SingleField } from '../../src/records/form/field'
import { fieldsOf, flat } from '../../src/records/form/input'
import { flowState } from '../../src/records/formats'
import type { Source } from '../../src/records/types'
import { contracts } from '../areas/contracts/contracts'
import { projects } from '../areas/projects/projects'
import { valuesOf } from '../server/dictionaries'
import { readsOf, type Reads } from './probe'
import { moment } from './random'
import { companyFor, personFor } from './roles'
import { amount, date, richText, wording, yuan, type Make, type Subject } from './words'

/** How each field of a record kind gets its sample value. */
export type Recipe = Map<string, Make>

/** Fields that mean the same in every record kind. They get their value by their name, whatever their label says. */
const shared: [RegExp, (field: string) => Make][] = [
  [
    /ConState$/,
    () =>
      ({ contract }) =>
        contract.conState,
  ],
  [
    /^sec(Id|Name|Code|Projects)$/,
    (field) =>
      ({ section }) =>
        section[field],
  ],
  [
    /^(cId|cName|cCreditCode)$/,
    (field) =>
      ({ user }) =>
        user[field as 'cId'],
  ],
  [
    /Create(U|User)?(Id|id)$/,
    () =>
      ({ user }) =>
        user.uId,
  ],
  [
    /Create(U|User)[Nn]ame$/,
    () =>
      ({ user }) =>
        user.uName,
  ],
  [
    /Create(Time|Date)$/,
    () =>
      ({ created }) =>
        created,
  ],
]

/** Where records copy a field from: `pName` is the project's, `conName` the contract's. */
function copiedFrom(field: string): 'project' | 'contract' | undefined {
  if (/Create/.test(field)) return
  if (/^p/i.test(field) && field in projects[0]!) return 'project'
  return /^con/.test(field) && field in contracts[0]! ? 'contract' : undefined
}

function add(recipe: Recipe, field: string, make: Make) {
  if (!field || recipe.has(field)) return
  const source = copiedFrom(field)
  if (source) return void recipe.set(field, (subject) => subject[source][field])
  const known = shared.find(([pattern]) => pattern.test(field))
  recipe.set(field, known ? known[1](field) : make)
}

export const made = (recipe: Recipe, subject: Subject): Row =>
  Object.fromEntries([...recipe].map(([field, make]) => [field, make(subject)]))

/** One to three entries of a nested list. */
export const entries =
  (recipe: Recipe): Make =>
  (subject) =>
    Array.from({ length: subject.dice.between(1, 3) }, () => made(recipe, subject))

/** A relation of the file service that has sample files behind it. */
const relation: Make = ({ dice }) => `sample-${dice.digits(10)}`

/** Whether a question asks for something that must be so. Its answer is yes in a record that was handed in. */
const isDemand = /符合|满足|合格|一致|确认|审查/
const answers = (label: string, values: readonly unknown[]): Make => {
  const yes = isDemand.test(label) && values.find((value) => value === true || String(value) === '1')
  return yes ? () => yes : coded(values)
}

const byKind: Record<string, (label: string, format: Format) => Make> = {
  dateTime: date,
  day: date,
  month: date,
  amount,
  wan: yuan,
  dictionary: (_, { dictionary, levels }) => coded(valuesOf(dictionary!, levels)),
  tags: (_, { dictionary, levels }) => coded(valuesOf(dictionary!, levels)),
  map: (label, { codes }) => answers(label, codes!),
  files: () => relation,
}

const coded = (values: readonly unknown[]): Make => (values.length ? ({ dice }) => dice.pick(values) : () => '')

const shownAs = (label: string, format?: Format): Make =>
  (format && byKind[format.kind]?.(label, format)) || wording(label)

function fromReads(recipe: Recipe, reads: Reads, make: Make) {
  for (const [field, below] of reads) {
    if (!below) {
      add(recipe, field, /(Time|Date|Start|End)$/.test(field) ? date('') : make)
      continue
    }
    const entry: Recipe = new Map()
    fromReads(entry, below, make)
    add(recipe, field, entries(entry))
  }
}

/** A label may be a function of the record or the server's settings. This is its text when both are empty. */
function labelOf(label: (row: Row, env: Env) => string): string {
  try {
    return label({}, { names: {}, config: {}, query: {}, state: {} })
  } catch {
    return ''
  }
}

function fromCell(recipe: Recipe, [label, source, format, options]: Cell) {
  const make = shownAs(typeof label === 'string' ? label : labelOf(label), format)
  if (typeof source === 'string') add(recipe, source, make)
  else fromReads(recipe, readsOf(source), make)
  if (options?.and) fromCell(recipe, options.and)
}

/**
 * Whether `rows` gives cards even for an empty record. Then it builds them from plain fields, and reads no nested list.
 */
function madeOfFields(rows: Source): boolean {
  try {
    return (
      typeof rows === 'function' &&
      (rows({}, { names: {}, config: {}, query: {}, state: {} }, 0) as Row[]).some(Boolean)
    )
  } catch {
    return false
  }
}

function fromPieces(recipe: Recipe, pieces: Piece[]) {
  for (const piece of pieces) {
    if (Array.isArray(piece)) fromCell(recipe, piece)
    else if (piece.kind === 'section') fromPieces(recipe, piece.pieces)
    else if (piece.kind === 'tabs') piece.tabs.forEach((tab) => fromPieces(recipe, tab.pieces))
    else if (piece.kind === 'files') fromCell(recipe, ['', piece.relation, Object.assign(() => '', { kind: 'files' })])
    else if (piece.kind === 'html' && typeof piece.value === 'string') add(recipe, piece.value, richText)
    else if (piece.kind === 'panels') piece.panels.forEach((panel) => fromPieces(recipe, panel.pieces))
    else if (piece.kind === 'counters' && !piece.load)
      for (const [, count] of piece.tiles) fromCell(recipe, ['数量', count])
    else if (piece.kind === 'cards' && piece.rows && !piece.load) {
      const names = typeof piece.rows === 'string' ? [piece.rows] : readsOf(piece.rows).keys()
      const make = madeOfFields(piece.rows) ? wording('数量') : entries(cardRecipe(piece))
      for (const field of names) add(recipe, field, make)
    }
  }
}

/** The recipe for all fields that a card shows. A tree that arrives in one answer gets `depth` levels of children. */
export function cardRecipe(card: CardDefinition, recipe: Recipe = new Map(), depth = 2): Recipe {
  const { title, titleFormat, label, lines, badge, below } = card
  if (title) fromCell(recipe, [label ?? '名称', title, titleFormat])
  for (const line of lines) fromCell(recipe, line)
  if (badge) fromCell(recipe, ['状态', badge[0], badge[1] ?? flowState])
  if (!below?.children) return recipe
  const lower = depth && cardRecipe({ ...card, ...below.differences }, new Map(recipe), depth - 1)
  recipe.set(below.children, lower ? entries(lower) : () => null)
  return recipe
}

function fromFields(recipe: Recipe, fields: SingleField[]) {
  for (const field of fields) {
    if ('taken' in field) {
      for (const [own, theirs] of Object.entries(field.taken)) add(recipe, own, taken(field.kind, field.label, theirs))
      continue
    }
    switch (field.kind) {
      case 'heading':
      case 'component':
        break
      case 'lines':
        for (const line of field.lines)
          if (typeof line[1] === 'string' && !line[1].startsWith('_')) fromCell(recipe, line)
        break
      case 'ticks':
        add(recipe, field.field, coded(field.options?.map(({ value }) => value) ?? valuesOf(field.dictionary!)))
        break
      case 'files':
        add(recipe, field.relation, relation)
        break
      case 'rows': {
        const entry: Recipe = new Map()
        fromFields(entry, flat(field.fields))
        for (const line of field.lines) fromCell(entry, line)
        add(recipe, field.field, entries(entry))
        break
      }
      case 'choice':
        add(
          recipe,
          field.field,
          answers(
            field.label,
            field.options.map(({ value }) => value),
          ),
        )
        break
      case 'dictionary':
        add(recipe, field.field, coded(valuesOf(field.dictionary, field.of ? [field.of] : field.levels)))
        break
      case 'switch':
        add(recipe, field.field, answers(field.label, [true, false]))
        break
      case 'html':
        add(recipe, field.field, richText)
        break
      case 'number':
        add(recipe, field.field, field.wan ? yuan(field.label) : wording(field.label))
        break
      case 'day':
      case 'month':
        add(recipe, field.field, date(field.label))
        break
      case 'tree':
        add(recipe, field.field, ({ dice }) => `${dice.between(1, 3)}${dice.between(1, 3)}`)
        break
      case 'year':
        add(recipe, field.field, ({ age }) => moment(age).slice(0, 4))
        break
      default:
        add(recipe, field.field, wording(field.label))
    }
  }
}

const branches = ['一类', '二类', '三类']

/** A sample tree of two levels for a form's tree field, with the member names that the field expects. */
export function treeOf({ label, node: { id, name, children } }: Extract<Field, { kind: 'tree' }>): Row[] {
  const noun = label.replace(/[：:]/g, '')
  const level = (above: string, below: (value: string) => Row[]): Row[] =>
    branches.map((branch, index) => {
      const value = `${above}${index + 1}`
      return { [id]: value, [name]: `${noun}${branch}${above && `（${value}）`}`, [children]: below(value) }
    })
  return level('', (value) => level(value, () => []))
}

/** Makes a value that a form copies from a chosen row. A company's id and name, say, come from the same company. */
function taken(kind: string, label: string, theirs: string): Make {
  const from: Record<string, (subject: Subject) => Row> = {
    project: ({ project }) => project,
    contract: ({ contract }) => contract,
    section: ({ section }) => section,
    company: (subject) => companyFor(label, subject),
    user: (subject) => ({ ...personFor(label, subject) }),
  }
  const chosen = from[kind]
  return chosen ? (subject) => chosen(subject)[theirs] : wording(label)
}

/** The recipe for all fields that a family's screens show or ask for. Where two describe a field, the first counts. */
export function recipeOf({ form, details, list, code }: Family): Recipe {
  const recipe: Recipe = new Map()
  if (form) {
    fromFields(recipe, fieldsOf(form))
    for (const [field, value] of Object.entries(form.initial ?? {}))
      if (value !== '' && value !== null) add(recipe, field, () => value)
  }
  fromPieces(recipe, details?.pieces ?? [])
  if (list) {
    cardRecipe(list, recipe)
    if (list.search) add(recipe, list.search, wording('名称'))
  }
  const project = details?.task?.projectid
  if (typeof project === 'string' && project !== 'ALL') add(recipe, project, (subject) => subject.project.pId)
  // The details keep a second call's answer under the name `as`. A sample field of that name would hide it.
  for (const { as } of details?.also ?? []) if (as) recipe.delete(as)
  add(recipe, 'tCode', () => code ?? '')
  add(recipe, 'fileRelationId', relation)
  for (const field of ['pId', 'pName', 'cId', 'cName', 'cCreditCode']) add(recipe, field, wording(''))
  return recipe
}
