import type { Row } from '../../src/records'
import { page } from '../answers'

const paging = new Set(['page', 'size', 'sortFiled', 'sortType'])

/** Codes and ids must be equal to what is wanted. Any other text only has to contain it. */
export function fits(value: unknown, wanted: unknown, field: string): boolean {
  if (Array.isArray(wanted)) return !wanted.length || wanted.some((one) => fits(value, one, field))
  const whole = typeof wanted !== 'string' || /(Id|State|Status|Type|Category|Year)$/i.test(field)
  return whole ? String(value) === String(wanted) : String(value ?? '').includes(wanted as string)
}

/** The members of a request that may be filters: all that aren't empty and aren't about paging or sorting. */
export const wishesOf = (request: Row) =>
  Object.entries(request).filter(([field, value]) => !paging.has(field) && (value ?? '') !== '')

/** The filters of a request. A member that no row has as a field is ignored, or the list would come back empty. */
export const filtersOf = (rows: Row[], request: Row) =>
  wishesOf(request).filter(([field]) => rows.some((row) => field in row))

/**
 * The rows that a list request asks for. A request without `page` gets the first page if it has a filter, and all rows
 * if it has none or `whole` is set.
 */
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
