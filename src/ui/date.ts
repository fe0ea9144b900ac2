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
