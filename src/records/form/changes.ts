import { filesOf } from '@/server/api/flow'
import type { Described, Members, Shape } from '@/server/entered'
import { unlessFailed } from '@/server/errors'
import type { FileRecord } from '@/server/files'
import { withoutColon } from '@/ui/label'
import { dayToSave, knownDate, writtenDate } from '@/ui/date'
import { byteFormat } from '@/workflow/attachments/groups'
import { linesOf, plainOf } from '../cells'
import type { Env, Row } from '../types'
import type { ChosenField, SingleField } from './field'
import { optionsOf } from './fields/options'
import { flat } from './input'
import { isEntry, keyOf } from './rules'

type Kind = SingleField['kind']

const single = ({ field }: { field: string }) => [field]
const chosen = ({ caption, taken }: ChosenField) => [caption, ...Object.keys(taken)]

/**
 * The members that a field of each kind fills, beginning with the one that it shows. What isn't named here doesn't count as
 * entered, and a colleague's change of it is overwritten unasked.
 */
const members: { [Each in Kind]: (field: Extract<SingleField, { kind: Each }>) => string[] } = {
  text: single,
  area: single,
  html: single,
  readonly: single,
  number: single,
  day: single,
  month: single,
  year: single,
  switch: single,
  choice: single,
  dictionary: single,
  ticks: ({ field, list }) => (list ? [field, list] : [field]),
  tree: ({ field, named }) => (named ? [named, field] : [field]),
  project: chosen,
  company: chosen,
  user: chosen,
  contract: chosen,
  section: chosen,
  record: chosen,
  files: ({ relation, ids }) => [relation, ids],
  rows: single,
  component: ({ initial }) => Object.keys(initial),
  heading: () => [],
  lines: () => [],
}

export const membersOf = (field: SingleField): string[] =>
  (members[field.kind] as (field: SingleField) => string[])(field)

const followsProject = (field: SingleField) => field.kind === 'project' || ('project' in field && !!field.project)

/** The members that somebody fills in, beside the lists. Of a chosen row the server may know more. */
const typedIn = (fields: SingleField[]) =>
  fields.flatMap((field) => {
    if (field.kind === 'component') return Object.keys(field.initial)
    return isEntry(field) && !['readonly', 'rows'].includes(field.kind) ? keyOf(field) : []
  })

type Rows = SingleField & { kind: 'rows' }

/** Chosen lines are never edited. Typed ones have what their dialog fills in. */
const linesOfField = ({ field, stored, choice, fields }: Rows): [string, Members] => [
  field,
  { id: stored?.[0], typed: choice ? [] : typedIn(flat(fields)) },
]

const listsOfField = (field: SingleField): [string, Members][] => {
  if (field.kind === 'rows') return [linesOfField(field)]
  if (field.kind !== 'component') return []
  return Object.entries(field.initial).flatMap(([member, value]) => (Array.isArray(value) ? [[member, {}]] : []))
}

/** A server needn't give the files' ids back, and what is only shown never reaches it. */
const isUntold = (field: SingleField, member: string) =>
  member.startsWith('_') || (field.kind === 'files' && member === field.ids)

/** What a save has to know of the members that a form fills. */
export const shapeOf = (fields: SingleField[]): Shape => ({
  typed: typedIn(fields),
  // A chosen row's members only make sense together, and with a project's all that depend on it.
  groups: [
    fields.filter(followsProject).flatMap(membersOf),
    ...fields.filter((field) => !followsProject(field) && field.kind !== 'component').map(membersOf),
  ],
  lists: Object.fromEntries(fields.flatMap(listsOfField)),
  untold: fields.flatMap((field) => membersOf(field).filter((member) => isUntold(field, member))),
})

/** The names of a relation's files. */
async function filesIn(relation: string): Promise<string> {
  const files = relation ? await filesOf([relation]).catch(unlessFailed) : []
  const textOfFile = ({ name, fileSize }: FileRecord) => (fileSize ? `${name}（${byteFormat(fileSize)}）` : name)
  return files?.map(textOfFile).join('、') ?? '未能读取的附件'
}

/** A field's value as text. */
function textOf(field: SingleField, value: any, env: Env): string | Promise<string> {
  if (field.kind === 'files') return filesIn(value)
  if (field.kind === 'switch') return value ? '是' : '否'
  const text = String((field.kind === 'month' ? knownDate(value) : value) ?? '')
  if (field.kind === 'html') return text.replace(/<[^<>]*>/g, '')
  if (field.kind === 'day') return writtenDate(dayToSave(value))
  if (!('options' in field || 'dictionary' in field)) return text
  const titles = new Map(optionsOf(field, env.names).map((option) => [String(option.value), option.title]))
  return (field.kind === 'ticks' ? text.split(',') : [text]).map((each) => titles.get(each) ?? each).join('、')
}

/** An entry of a list as its card shows it. */
function entryText({ cardTitle, lines }: SingleField & { kind: 'rows' }, entry: Row | undefined, env: Env): string {
  if (!entry) return '已删除'
  const filled = linesOf(lines, entry, env).filter(({ value }) => value)
  const title = cardTitle ? plainOf(cardTitle, entry, env) : ''
  return [title, ...filled.map(({ label, value }) => `${label}${value}`)].filter(Boolean).join('，')
}

/** Names what two people have changed in different ways as the form does. What it doesn't show has no name. */
export const described =
  (fields: SingleField[], env: Env): Described =>
  async ({ path: [member, inner], mine, theirs }) => {
    const field = fields.find((each) => membersOf(each).includes(member!))
    if (!field || !('label' in field)) return { name: '', mine: '', theirs: '' }
    const name = withoutColon(field.label)
    const both = async (textIn: (value: any) => string | Promise<string>) => {
      const [own, other] = await Promise.all([mine, theirs].map(textIn))
      return { name, mine: own!, theirs: other! }
    }
    if (field.kind !== 'rows') return both((value) => textOf(field, value, env))
    if (!inner) return both((entry) => entryText(field, entry, env))
    const within = await described(flat(field.fields), env)({ path: [inner], mine, theirs })
    return { ...within, name: within.name && `${name}“${within.name}”` }
  }
