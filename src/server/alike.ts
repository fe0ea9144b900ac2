import dayjs from 'dayjs'
import { localTime } from '@/ui/date'

// When two values of a record mean the same, though a server writes them in its own form.

type Row = Record<string, any>

export const isRow = (value: unknown): value is Row => !!value && typeof value === 'object' && !Array.isArray(value)
export const isLines = (value: unknown): value is Row[] => Array.isArray(value) && value.every(isRow)
export const isEmpty = (value: unknown) => value === undefined || value === null || value === ''
/** Some servers write false or an empty list where nothing was sent. */
export const isNothing = (value: unknown) =>
  isEmpty(value) || value === false || (Array.isArray(value) && !value.length)
export const same = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)
const sorted = (value: unknown) => (isLines(value) ? value.map((line) => JSON.stringify(line)).sort() : value)
/** Whether two answers say the same. A server may give a list in any order, and a number as a text. */
export const saysTheSame = (one: unknown, other: unknown) => same(sorted(one), sorted(other)) || alike(one, other)
/** Text that only begins with a day is none. */
const isTime = (text: string) => /^\d{4}-\d\d(-\d\d([ T][\d:.]{4,}(Z|[+-]\d\d:?\d\d)?)?)?$/.test(localTime(text))

function alikeTexts(...texts: [string, string]) {
  const [short, long] = texts.map((text) => localTime(text).replace('T', ' ')).sort((a, b) => a.length - b.length)
  const begun = /^\d{4}-\d\d$/.test(short!) ? `${short}-01` : short!
  return short === long || (isTime(begun) && isTime(long!) && long!.startsWith(begun))
}

/**
 * Whether two values mean the same. What the server holds after a save needn't look like what was sent: it may store a
 * text as a number, nothing as null, a day as a time, and a month as its first day.
 */
export function alike(one: unknown, other: unknown): boolean {
  const hasNumber = typeof one === 'number' || typeof other === 'number'
  if (hasNumber && !isEmpty(one) && !isEmpty(other)) return Number(one) === Number(other)
  if (isNothing(one) || isNothing(other)) return isNothing(one) && isNothing(other)
  if (Array.isArray(one) && Array.isArray(other))
    return one.length === other.length && one.every((each, index) => alike(each, other[index]))
  if (isRow(one) && isRow(other))
    return Object.keys({ ...one, ...other }).every((member) => alike(one[member], other[member]))
  return alikeTexts(String(one), String(other))
}

const decimalsOf = (number: number) => String(number).split('.')[1]?.length ?? 0
/** A time up to its minute, and without it if that is midnight. */
const minuteOf = (time: unknown) =>
  (typeof time === 'number'
    ? dayjs(time).format('YYYY-MM-DD HH:mm')
    : localTime(String(time)).replace('T', ' ').slice(0, 16)
  ).replace(' 00:00', '')

/** A text without what servers trim, break in another way, or write as an entity so that it can't be taken for a tag. */
const plain = (text: unknown) =>
  String(text)
    .replace(/&#(\d+);/g, (_, code) => String.fromCodePoint(Number(code)))
    .replace(/\s|&(amp|lt|gt|quot|apos|nbsp);|[&<>"']/g, '')

/** Whether the server can have made a value of the one that was sent: by rounding, by trimming, or in another form. */
export function madeOf(stored: any, sent: any): boolean {
  if (alike(stored, sent) || (stored === 0 && isEmpty(sent))) return true
  if (isNothing(stored) || isNothing(sent) || typeof sent === 'object') return false
  if (isTime(String(sent)) && (typeof stored === 'number' || isTime(String(stored))))
    return minuteOf(sent).startsWith(minuteOf(stored))
  const [rounded, exact] = [Number(stored), Number(sent)]
  if (Number.isFinite(rounded) && Number.isFinite(exact))
    return Math.abs(rounded - exact) * 10 ** decimalsOf(rounded) < 0.501
  return plain(stored) === plain(sent)
}
