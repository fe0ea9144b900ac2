import dayjs from 'dayjs'
import { titleOf } from '@/server/dictionary'
import { fixed as fixedText, shift } from '@/ui/decimal'
import { areas, departments, regions } from './elsewhere'
import type { Env, Format, Row } from './types'

type Show = (value: any, row: Row, env: Env) => string | string[]

const format = (kind: string, show: Show, marks: Partial<Format> = {}): Format =>
  Object.assign(show, { kind, ...marks })

/** The rule nearly everywhere: nothing, 0 and false show as an empty text. */
export const text = format('text', (value) => (value ? String(value) : ''))
/** As stored; only what is absent is empty. */
export const kept = format('text', (value) => (value === null || value === undefined ? '' : String(value)))

const dated = (kind: string, pattern: string) =>
  format(kind, (value) => {
    if (!value) return ''
    const date = dayjs(value)
    return date.isValid() ? date.format(pattern) : String(value)
  })

export const dateTime = dated('dateTime', 'YYYY-MM-DD HH:mm:ss')
export const day = dated('day', 'YYYY-MM-DD')
export const month = dated('month', 'YYYY-MM')
/** The first characters of the stored text, without reading it as a date. */
export const cut = (length: number) =>
  format(length > 10 ? 'dateTime' : 'day', (value) => String(value || '').slice(0, length))

const stored = (value: any) => (!value || Number(value) === 0 ? '' : String(value))
/** An amount as stored; 0 is empty. */
export const amount = format('amount', stored, { amount: true })
/** An amount as stored; 0 and nothing show "0". */
export const amountOrZero = format('amount', (value) => stored(value) || '0', { amount: true })
/** An amount as stored, 0 too; only what is absent is empty. */
export const keptAmount = format('amount', (value) => String(value ?? ''), { amount: true })
export const decimals = (places: number) => format('amount', (value) => fixedText(value, places), { amount: true })
/** Yuan shown in ten thousands: the exact quotient. `zero` is what 0 or nothing shows. */
export const wan = (zero: '' | '0' = '') =>
  format('wan', (value) => (Number(value) ? shift(value, -4) : zero), { amount: true })

/** Answers that are true booleans. */
export const yesNo = format('map', (value) => (value === true ? '是' : value === false ? '否' : ''), {
  codes: [true, false],
})
/** Answers coded 1 and 0, as number or text. */
export const yesNo01 = format(
  'map',
  (value) => (value === '' || value === null ? '' : value == 1 ? '是' : value == 0 ? '否' : ''),
  { codes: [1, 0] },
)
/** 1 is yes, everything else no. */
export const oneIsYes = format('map', (value) => (value == 1 ? '是' : '否'), { codes: [1, 0] })

export const map = (titles: Record<string, string>, otherwise = '') =>
  format('map', (value) => titles[String(value)] ?? otherwise, { codes: Object.keys(titles) })

/** The same as a badge: red for 0, green otherwise. */
export const tagged = (titles: Record<string, string>): Format =>
  Object.assign(map(titles), { tone: (value: unknown) => (value == 0 ? ('refused' as const) : ('approved' as const)) })

/** Whether a piece of master data is in use. */
export const usable = tagged({ 0: '禁用', 1: '可用' })

/** The dictionary's title of a code; a later level wins over an earlier one. */
export const dictionary = (code: string, ...levels: string[]) =>
  format('dictionary', (value, _, { names }) => titleOf(names, code, value, levels), { dictionary: code, levels })

/** A department's name by its id. */
export const department = dictionary(departments)
/** An administrative division's path by its id: province, city, district. */
export const region = dictionary(regions)
/** The path of an area in the server's own division. */
export const area = dictionary(areas)

/** A comma list of codes, each with its title. */
export const tags = (code: string, ...levels: string[]) =>
  format(
    'tags',
    (value, _, { names }) =>
      String(value || '')
        .split(',')
        .filter(Boolean)
        .map((part) => titleOf(names, code, part, levels)),
    {
      dictionary: code,
      levels,
    },
  )

/** What another format shows, put differently. */
export const reworded = (inner: Format, reword: (shown: string | string[]) => string) => {
  const { kind, dictionary, levels, codes, amount } = inner
  return format(kind, (...given) => reword(inner(...given)), { dictionary, levels, codes, amount })
}

/** A unit or remark behind the value; without a value nothing shows, or `empty`. */
export const suffix = (unit: string, inner: Format = text, empty = '') =>
  reworded(inner, (shown) => (shown === '' ? empty : `${shown}${unit}`))

/** Any other way to write a value. The kind tells what the stored value looks like. */
export const written = (show: Show, kind = 'text', marks: Partial<Format> = {}) => format(kind, show, marks)

/** The flow state's name, the same dictionary everywhere. */
export const flowState = dictionary('Tarvex_LCZT')

/** One field of every entry of a nested list. */
export const each = (list: string, field: string) => (row: Row) =>
  ((row[list] ?? []) as Row[]).map((entry) => entry[field] ?? '').join('\n')
