import { knownDate } from '@/ui/date'
import type { Action, FormDefinition, FormEnv } from './definition'
import type { EntryField, SingleField } from './field'
import type { Row } from '../types'

/** The record member that identifies a field, for example in `errors`. */
export function keyOf(field: SingleField): string {
  if ('field' in field) return field.field
  if ('caption' in field) return field.caption
  return 'relation' in field ? field.relation : ''
}

export const isEntry = (field: SingleField): field is EntryField =>
  !['heading', 'lines', 'component'].includes(field.kind)

const isEmpty = (value: unknown) =>
  value === undefined || value === null || String(value).trim() === '' || (Array.isArray(value) && !value.length)

const isDate = ({ kind }: SingleField) => kind === 'day' || kind === 'month'

/** What the record holds for a field. */
function given(field: SingleField, record: Row) {
  if (field.kind === 'component') return Object.keys(field.initial).map((key) => record[key])
  return record['ids' in field ? field.ids : keyOf(field)]
}

/**
 * The record's member with the entry that was typed into the dialog of a `rows` field, and neither added nor given up.
 */
export const halfTypedIn = (field: SingleField) => `_half ${keyOf(field)}`

/** The fields' values as one text, which is compared to tell whether anything was changed. */
export const enteredIn = (fields: SingleField[], record: Row) =>
  JSON.stringify(fields.map((field) => [given(field, record), record[halfTypedIn(field)]]))

/** The message of the first rule that the field breaks, or ''. */
export function faultOf(field: SingleField, record: Row, env: FormEnv, action?: Action): string {
  if (!isEntry(field) || !(field.show?.(record, env) ?? true)) return ''
  if (record[halfTypedIn(field)]) return '有一条还没有添加，请先确定或取消'
  if (field.checkedOn && field.checkedOn !== action) return ''
  const value = field.checks ? record[field.checks] : given(field, record)
  if (field.required && isEmpty(isDate(field) ? knownDate(value) : value)) return field.required
  const noNumber = field.kind === 'number' && !isEmpty(value) && !Number.isFinite(Number(value))
  if (noNumber && field.strict) return field.required || '请输入数字'
  const broken = field.rules?.find((rule) => !rule.test(value, record, env))
  return broken?.message ?? (noNumber && field.asNumber ? '请输入数字' : '')
}

function beginning(field: Extract<SingleField, { field: string }>) {
  if ('initial' in field) return field.initial
  if (field.kind === 'rows') return []
  return field.kind === 'switch' ? false : ''
}

/** A record with the fields' default values. The members that a picker fills are missing until something is chosen. */
export function blank(fields: SingleField[]): Row {
  const record: Row = {}
  for (const field of fields) {
    if (field.kind === 'component') Object.assign(record, structuredClone(field.initial))
    else if (field.kind === 'files') Object.assign(record, { [field.relation]: '', [field.ids]: '' })
    else if ('field' in field) record[field.field] = beginning(field)
    if (field.kind === 'ticks' && field.list) record[field.list] = []
  }
  return record
}

/** The members with the id and the name of a record's creator, or nothing if they aren't sent. */
export const creatorOf = ({ key, form }: { key: string; form?: Pick<FormDefinition, 'creator'> }): string[] =>
  form?.creator === false
    ? []
    : (form?.creator ?? ['CreateUid', 'CreateUname'].map((name) => key.replace(/(Id)?$/, name)))
