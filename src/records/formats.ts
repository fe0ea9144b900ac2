import { titleOf } from '@/server/dictionary'
import { dateText, knownDate, writtenDate } from '@/ui/date'
import { fixed as fixedText, shift } from '@/ui/decimal'
import { areas, departments, regions } from './elsewhere'
import type { Env, Format, Row } from './types'

type Show = (value: any, row: Row, env: Env) => string | string[]

const format = (kind: string, show: Show, marks: Partial<Format> = {}): Format =>
  Object.assign((...given: Parameters<Show>) => show(...given), { kind, ...marks })

/** The default format. Null, undefined, 0 and false are shown as empty. */
export const text = format('text', (value) => (value ? String(value) : ''))
/** Shows the stored value, including 0 and false. Only null and undefined are empty. */
export const kept = format('text', (value) => (value === null || value === undefined ? '' : String(value)))

const dated = (kind: string, pattern: string) => format(kind, (value) => dateText(value, pattern))

export const dateTime = dated('dateTime', 'YYYY-MM-DD HH:mm:ss')
export const day = dated('day', 'YYYY-MM-DD')
export const month = dated('month', 'YYYY-MM')
/** A date exactly as it is stored. */
export const wholeDate = format('dateTime', (value) => String(knownDate(value) || ''))
/** The first characters of a date as it is stored: `cut(10)` shows "2024-03-05T20:00:00Z" as "2024-03-05" anywhere. */
export const cut = (length: number) => format(length > 10 ? 'dateTime' : 'day', (value) => writtenDate(value, length))

const stored = (value: any) => (!value || Number(value) === 0 ? '' : String(value))
/** An amount as stored; 0 is empty. */
export const amount = format('amount', stored, { amount: true })
/** An amount as stored; a missing one is shown as "0". */
export const amountOrZero = format('amount', (value) => stored(value) || '0', { amount: true })
/** An amount as stored, including 0. Only null and undefined are empty. */
export const keptAmount = format('amount', (value) => String(value ?? ''), { amount: true })
export const decimals = (places: number) => format('amount', (value) => fixedText(value, places), { amount: true })
/** Shows yuan in 万元 without rounding: 12345 is "1.2345". `zero` is the text for 0 or a missing value. */
export const wan = (zero: '' | '0' = '') =>
  format('wan', (value) => (Number(value) ? shift(value, -4) : zero), { amount: true })

export const map = (titles: Record<string, string>, otherwise = '') =>
  format('map', (value) => titles[String(value)] ?? otherwise, { codes: Object.keys(titles) })

/** "是" for true or 1 and "否" for false or 0, also as text; anything else is empty. */
export const yesNo = Object.assign(map({ true: '是', 1: '是', false: '否', 0: '否' }), { codes: [true, false] })
/** The same for answers that are usually coded 1 and 0. */
export const yesNo01 = format('map', yesNo, { codes: [1, 0] })
/** 1 is yes, everything else no. */
export const oneIsYes = format('map', (value) => (value == 1 ? '是' : '否'), { codes: [1, 0] })

/** Like `map`, but a card shows it as a badge: red for 0, green otherwise. */
export const tagged = (titles: Record<string, string>): Format =>
  Object.assign(map(titles), { tone: (value: unknown) => (value == 0 ? ('refused' as const) : ('approved' as const)) })

/** Whether a piece of master data is in use. */
export const usable = tagged({ 0: '禁用', 1: '可用' })

/**
 * Shows a code's title from a dictionary. `dictionary('Tarvex_XMLX', '01')` also looks among the children of "01". If
 * several levels have the code, the last one wins.
 */
export const dictionary = (code: string, ...levels: string[]) =>
  format('dictionary', (value, _, { names }) => titleOf(names, code, value, levels), { dictionary: code, levels })

/** A department's name by its id. */
export const department = dictionary(departments)
/** An administrative division's path by its id: province, city, district. */
export const region = dictionary(regions)
/** The path of an area from the server's `projectArea` setting, such as "江城市/滨江区". */
export const area = dictionary(areas)

/** Shows a list of codes such as "01,03" as one tag each, with its title from the dictionary. */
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

/** The word that another format has for a code, or the stored value where it has none. */
export function orStored(inner: Format): Format {
  const isLoaded = ({ names }: Env) => !inner.dictionary || inner.dictionary in names
  const show: Show = (value, row, env) => inner(value, row, env) || (isLoaded(env) ? text(value, row, env) : '')
  return format(inner.kind, show, inner)
}

/** A yes/no answer. The phone's forms store 1 and 0, but other records hold "是" and "否". */
export const answer = orStored(yesNo01)

/** Changes the text that another format gives, and keeps that format's dictionary and other properties. */
export const reworded = (inner: Format, reword: (shown: string | string[]) => string) => {
  const { kind, dictionary, levels, codes, amount } = inner
  return format(kind, (...given) => reword(inner(...given)), { dictionary, levels, codes, amount })
}

/** Adds a unit: `suffix('家')` shows 3 as "3家". An empty value is shown as `empty`, without the unit. */
export const suffix = (unit: string, inner: Format = text, empty = '') =>
  reworded(inner, (shown) => (shown === '' ? empty : `${shown}${unit}`))

/** Makes a format from any function. `kind` tells the demo platform what sample values to make, such as 'day'. */
export const written = (show: Show, kind = 'text', marks: Partial<Format> = {}) => format(kind, show, marks)

/** The name of a flow state. */
export const flowState = dictionary('Tarvex_LCZT')

/** Shows one field of every entry of a nested list, each on its own line: `each('secProjects', 'pName')`. */
export const each = (list: string, field: string) => (row: Row) =>
  ((row[list] ?? []) as Row[]).map((entry) => entry[field] ?? '').join('\n')
