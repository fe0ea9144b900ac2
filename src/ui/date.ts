import dayjs from 'dayjs'

/** What servers send for a date that was never set: a day of the year 0 or 1, or its timestamp. */
const neverSet = /^(000[01][-/]\d\d?[-/]\d\d?([T ]|$)|-62135\d{9}$)/

/** Gives '' for a date that was never set, and any other value unchanged. */
export const knownDate = <T>(value: T) => (neverSet.test(String(value)) ? '' : value)

/** A stored date in the phone's time zone. Other text is shown as it is. */
export function dateText(stored: unknown, pattern = 'YYYY-MM-DD HH:mm:ss'): string {
  const known = knownDate(stored)
  if (!known) return ''
  const date = dayjs(known as string)
  return date.isValid() ? date.format(pattern) : String(known)
}

/** The first characters of a date as the server wrote it, in its own time zone. Only a timestamp is converted. */
export function writtenDate(stored: unknown, length = 10): string {
  const known = knownDate(stored) || ''
  const written = typeof known === 'number' ? dateText(known) : String(known)
  return written.slice(0, length).replace(/(\d)T/, '$1 ')
}

/** Two dates with `between` in their middle, or '' if neither was ever set. */
export function periodText(from: unknown, to: unknown, between: string, length?: number): string {
  const dates = [from, to].map((date) => writtenDate(date, length))
  return dates.some(Boolean) ? dates.join(between) : ''
}

/**
 * A time as it was written, but for one in UTC, which is another day here in the first hours after midnight, and for one
 * such as "2026/3/5 0:00:00".
 */
export const localTime = (text: string) =>
  /^\d{4}(-\d\d-\d\dT[\d:.]+Z|\/\d\d?\/\d\d?( [\d:]+)?)$/.test(text) ? dayjs(text).format('YYYY-MM-DD HH:mm:ss') : text

/** A stored date for a field that holds days. Only a text is cut: any other value is saved as it came. */
export const dayToSave = (stored: unknown) =>
  typeof stored === 'string' ? localTime(stored).replace(/[T ].*/s, '') : (stored ?? '')
