import type { Clash } from '@/server/merge'
import { withoutColon } from '@/ui/label'
import { knownDate, writtenDate } from '@/ui/date'
import { linesOf, plainOf } from '../cells'
import type { Env, Row } from '../types'
import type { SingleField } from './field'
import { optionsOf } from './fields/options'
import { flat } from './input'
import { keyOf } from './rules'

/** The members that a field fills, beginning with the one that it shows. */
function membersOf(field: SingleField): string[] {
  if ('taken' in field) return [field.caption, ...Object.keys(field.taken)]
  if (field.kind === 'files') return [field.relation, field.ids]
  if (field.kind === 'component') return Object.keys(field.initial ?? {})
  if (field.kind === 'tree') return [field.named ?? field.field, field.field]
  return field.kind === 'ticks' && field.list ? [field.field, field.list] : [keyOf(field)]
}

const followsProject = (field: SingleField) => field.kind === 'project' || ('project' in field && !!field.project)

/** The members of a form that only make sense together: a chosen row's, and with a project's all that depend on it. */
export const groupsOf = (fields: SingleField[]): string[][] => [
  fields.filter(followsProject).flatMap(membersOf),
  ...fields.filter((field) => !followsProject(field) && field.kind !== 'component').map(membersOf),
]

/** The members that a stored record must share with the one that was sent. The server doesn't keep the files' ids. */
export const enteredMembers = (fields: SingleField[]) =>
  fields.flatMap((field) => (field.kind === 'files' ? field.relation : membersOf(field)))

/** A field's value as text. */
function textOf(field: SingleField, value: any, env: Env): string {
  if (field.kind === 'files') return value ? '新上传的文件' : ''
  if (field.kind === 'switch') return value ? '是' : '否'
  const text = String(knownDate(value) ?? '')
  if (field.kind === 'html') return text.replace(/<[^<>]*>/g, '')
  if (field.kind === 'day') return writtenDate(value)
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
  (fields: SingleField[], env: Env) =>
  ({ path: [member, inner], mine, theirs }: Clash): { name: string; mine: string; theirs: string } => {
    const field = fields.find((each) => membersOf(each).includes(member!))
    if (!field || !('label' in field)) return { name: '', mine: '', theirs: '' }
    const name = withoutColon(field.label)
    if (field.kind !== 'rows') return { name, mine: textOf(field, mine, env), theirs: textOf(field, theirs, env) }
    if (!inner) return { name, mine: entryText(field, mine, env), theirs: entryText(field, theirs, env) }
    const within = described(flat(field.fields), env)({ path: [inner], mine, theirs })
    return { ...within, name: within.name && `${name}“${within.name}”` }
  }
