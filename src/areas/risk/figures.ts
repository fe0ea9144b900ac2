/*
 * Turns the server's rows of warning counts into chart figures and handling rates. Every count
 * passes through `sum`, which accepts numbers, numeric strings and gaps. The two pie builders also
 * write the count and its share into each slice's name through `counted`.
 */
import type { Figure } from '@/boards/charts/options'
import type { Row } from '@/records'
import { percent } from '@/ui/decimal'
import { format } from '@/ui/text'
import type { Tone } from '@/ui/tone'

/**
 * Null, missing and non-numeric counts add 0, so '3', null and 6 give 9.
 */
const sum = (counts: unknown[]) => counts.reduce<number>((total, count) => total + (Number(count) || 0), 0)
const sumOf = (rows: Row[], field: string) => sum(rows.map((row) => row[field]))

/**
 * The share stays empty if the total is 0, as there is nothing to divide by.
 */
const counted = (pattern: string, name: string, count: number, total: number) =>
  format(pattern, name, count, total ? `${percent(count, total)}%` : '')

const levels: [name: string, tone: Tone][] = [
  ['提示信息', 'under-way'],
  ['一级预警', 'refused'],
  ['二级预警', 'sent-back'],
  ['三级预警', 'late'],
]

/** A pie slice for each warning level. A row of an unknown level gets no slice, but counts in the total. */
export function byLevel(rows: Row[]): Figure[] {
  // Makes new slices on each call, because the loop below writes into them and `levels` must stay
  // unchanged.
  const slices = levels.map(([name, tone]) => ({ name, tone, value: 0 }))
  const total = sumOf(rows, 'countstr')
  for (const { D_Name, countstr } of rows) {
    // Every string contains '', so without the `D_Name &&` check a row with an empty name would
    // land in the first slice.
    const slice = D_Name && slices.find(({ name }) => name.includes(D_Name))
    const value = sum([countstr])
    if (slice) Object.assign(slice, { value, name: counted('%4s:%5s:%8s', D_Name, value, total) })
  }
  return slices
}

const outcomes: [name: string, field: string, tone: Tone][] = [
  ['审批通过', 'Approved', 'approved'],
  ['不通过', 'Approvalfailed', 'refused'],
  ['待处理', 'Pending', 'draft'],
  ['审批中', 'Underapproval', 'under-way'],
]

/** How the warnings of all levels together were handled. */
export function byHandling(rows: Row[]): Figure[] {
  // The total is the sum of the four outcomes, not of `countstr`.
  const total = sum(outcomes.map(([, field]) => sumOf(rows, field)))
  return outcomes.map(([name, field, tone]) => {
    const value = sumOf(rows, field)
    return { tone, value, name: counted(name.length === 4 ? '%4s:%5s:%8s' : '%6s:%5s:%8s', name, value, total) }
  })
}

export const byIndicator = (rows: Row[]): Figure[] =>
  rows.map(({ rwiName, countstr }) => ({ name: rwiName ?? '', value: sum([countstr]) }))

/**
 * Pending warnings are left out. These rows spell the fields in lower case, unlike those that
 * `byHandling` reads.
 */
const handled = (row: Row) => sum([row.approved, row.approvalfailed, row.underapproval])

export const byDepartment = (rows: Row[], onlyHandled: boolean): Figure[] =>
  rows.map((row) => ({ name: row.C_Name || '无建设单位', value: onlyHandled ? handled(row) : sum([row.countstr]) }))

export const handlingRate = (row: Row) => percent(handled(row), sum([row.countstr]))
