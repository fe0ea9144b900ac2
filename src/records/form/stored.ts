import type { Screen } from '@/navigation'
import { Refusal } from '@/server/errors'
import { rowsOf } from '@/server/request'
import type { FormDefinition } from './definition'
import { fieldsOf } from './input'
import type { Family, Row } from '../types'

/** The part of a family that says how its records are saved. */
export interface Saving extends Pick<Family, 'key' | 'list'> {
  form?: Partial<Omit<FormDefinition, 'save'>> & { save: (record: Row) => Promise<string> }
}

/**
 * Refuses the change of a record for which the family's list wouldn't offer "编辑" any more. It may have gone to approval
 * since the list was loaded.
 */
export function allowChange({ list }: Saving, stored: Row, screen: Screen) {
  if (!list?.canChange || list.canChange(stored)) return
  screen.outdate()
  throw new Refusal('这条记录的流程状态已经改变，不能再修改或提交')
}

/** The same for a record as the server holds it now. */
export async function checkStanding(family: Saving, id: string, screen: Screen) {
  const load = family.list?.canChange && family.form?.edit?.load
  if (load) allowChange(family, (await load({ [family.key]: id })) ?? {}, screen)
}

/** Whether a stored line can be the one that was sent. The server may have added a time to its days. */
export const isLike = (stored: Row, sent: Row) =>
  Object.entries(sent).every(([field, value]) => {
    const held = String(stored[field])
    return !value || typeof value === 'object' || held === String(value) || held.slice(0, 10) === value
  })

/**
 * Gives lines that the server has stored the ids that it gave them. A line that isn't found among them takes the id of
 * one that the record no longer holds. That does no harm, since lines are always sent whole.
 */
function identified(lines: Row[], stored: Row[], id: string): Row[] {
  const free = stored.filter((line) => line[id] && !lines.some((known) => known[id] === line[id]))
  const take = (line: Row, index: number) =>
    line[id] || !free[index] ? line : { ...line, [id]: free.splice(index, 1)[0]![id] }
  const found = lines.map((line) =>
    take(
      line,
      free.findIndex((one) => isLike(one, line)),
    ),
  )
  return found.map((line) => take(line, 0))
}

/** A record that has been sent before, with the ids of its lines. Without them the server would create them again. */
export async function withLineIds({ form }: Saving, recordId: string, record: Row): Promise<Row> {
  const known = { ...record }
  for (const field of fieldsOf(form)) {
    if (field.kind !== 'rows' || !field.stored || !record[field.field]?.length) continue
    const [id, load] = field.stored
    known[field.field] = identified(record[field.field], await rowsOf(load(recordId)), id)
  }
  return known
}
