import type { Row } from '../../src/records'
import { page } from '../answers'

const paging = new Set(['page', 'size', 'sortFiled', 'sortType'])

/** Codes and ids are compared whole, words are looked for in the text. */
export function fits(value: unknown, wanted: unknown, field: string): boolean {
  if (Array.isArray(wanted)) return !wanted.length || wanted.some((one) => fits(value, one, field))
  const whole = typeof wanted !== 'string' || /(Id|State|Status|Type|Category|Year)$/i.test(field)
  return whole ? String(value) === String(wanted) : String(value ?? '').includes(wanted as string)
}

/** The members of a request that say which rows it wants. */
export const wishesOf = (request: Row) =>
  Object.entries(request).filter(([field, value]) => !paging.has(field) && (value ?? '') !== '')

/** What no row knows isn't a filter. */
export const filtersOf = (rows: Row[], request: Row) =>
  wishesOf(request).filter(([field]) => rows.some((row) => field in row))

/** The rows that a list request asks for; without a page and a filter, or where the list has no pages, all of them. */
export function select(rows: Row[], request: Row, whole = false): Row[] {
  const { sortFiled, sortType } = request
  const filters = filtersOf(rows, request)
  const found = rows.filter((row) => filters.every(([field, wanted]) => fits(row[field], wanted, field)))
  if (sortFiled) {
    const turn = /^asc$/i.test(sortType) ? 1 : -1
    const text = (row: Row) => String(row[sortFiled] ?? '')
    found.sort((a, b) => turn * text(a).localeCompare(text(b), 'zh', { numeric: true }))
  }
  return request.page || (filters.length && !whole) ? page(found, request) : found
}
