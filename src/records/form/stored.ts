import dayjs from 'dayjs'
import type { Screen } from '@/navigation'
import { getApproveList } from '@/server/api/flow'
import { Cancelled, Refusal, unlessFailed } from '@/server/errors'
import { alike, holds, mergeAsked } from '@/server/merge'
import { rowsOf } from '@/server/request'
import { confirmed } from '@/ui/confirmed'
import { useEnv } from '../env'
import { listsOf } from '../family'
import { flowState } from '../formats'
import { useRows } from '../list/rows'
import type { Family, Row } from '../types'
import { described, enteredMembers, groupsOf } from './changes'
import type { FormDefinition } from './definition'
import type { LostSave, Progress } from './drafts'
import type { SingleField } from './field'
import { fieldsOf } from './input'

// What the server holds of a form's record.

/** The part of a family that says how its records are saved. */
export interface Saving extends Pick<Family, 'key' | 'list' | 'details'> {
  form?: Partial<Omit<FormDefinition, 'save'>> & { save: (record: Row) => Promise<string> }
}

/** Refuses the change of a record for which the family's list doesn't offer "编辑" any more. */
export function allowChange({ list }: Saving, stored: Row, screen: Screen) {
  if (!list?.canChange || list.canChange(stored)) return
  screen.outdate()
  throw new Refusal('这条记录的流程状态已经改变，不能再修改或提交')
}

/** The members of a record that hold its flow state. */
export function statesIn({ form }: Saving, record: Row): Row {
  const entered = enteredMembers(fieldsOf(form))
  const isState = (member: string) => /state$/i.test(member) && !entered.includes(member)
  return Object.fromEntries(Object.entries(record).filter(([member]) => isState(member)))
}

/** The member with the record's flow state, if that is another by now. A draft's flow hasn't begun, whatever it was. */
const changedState = (family: Saving, { states, read = {} }: Progress, now: Row) =>
  Object.entries(states ?? statesIn(family, read)).find(
    ([member, state]) => !alike(now[member], 0) && !alike(state, now[member]),
  )?.[0]

/** The lists within a record whose lines have ids of their own. Without these a second save would create them again. */
async function readLines({ form }: Saving, id: string, read: Row): Promise<Row> {
  const fields = fieldsOf(form).flatMap((field) =>
    field.kind === 'rows' && field.stored && read[field.field]?.length ? [[field.field, field.stored[1]] as const] : [],
  )
  const lists = await Promise.all(fields.map(async ([name, load]) => [name, await rowsOf(load(id))] as const))
  return Object.fromEntries(lists.filter(([, lines]) => lines.length))
}

/** The record as the server holds it now, or what was `read` of it last if it can't be read by itself. */
export async function readNow(family: Saving, id: string, read: Row = {}): Promise<Row> {
  const { load, renew } = family.form?.edit ?? {}
  const [now, lines] = await Promise.all([
    load ? load({ [family.key]: id }) : renew?.(read),
    readLines(family, id, read),
  ])
  if (load && !now?.[family.key]) throw new Refusal('没有找到这条记录，它可能已被删除')
  return { ...(now ?? read), ...lines }
}

/** Lays what the user has changed on the record as the server holds it now. */
export async function laidOn(family: Saving, now: Row, mine: Row, draft: Progress, screen: Screen): Promise<Row> {
  const { read = now } = draft
  const fields = fieldsOf(family.form)
  const env = useEnv([])
  const state = changedState(family, draft, now)
  if (state) {
    const name = flowState(now[state], now, env)
    const message = `这条记录的流程状态在您打开后已经改变${name && `，现在是“${name}”`}。仍要保存您修改的内容吗？`
    if (!(await confirmed({ message, confirmButtonText: '仍要保存', cancelButtonText: '暂不保存' }, screen)))
      throw new Cancelled()
  }
  return mergeAsked({ read, mine, now }, groupsOf(fields), described(fields, env), screen)
}

/** Reads a record by its id, as its change form or its details do. Gives nothing if neither of them can. */
const readAgain = ({ key, form, details }: Saving, id: unknown): Promise<Row | undefined> | undefined =>
  (form?.edit?.load ?? details?.load)?.({ [key]: id }).catch(unlessFailed)

/** Whether a stored record is the one that was sent. */
export function isSent({ form }: Saving, stored: Row, sent: Row): boolean {
  const entered = Object.fromEntries(enteredMembers(fieldsOf(form)).map((member) => [member, sent[member]]))
  const common = Object.fromEntries(Object.entries(sent).filter(([member]) => (stored[member] ?? '') !== ''))
  return holds(stored, entered) && holds(stored, common)
}

/** How much the phone's clock may be ahead of the server's. */
const clockTolerance = 15 * 60_000

/** Whether a row of the list was created by this save, and isn't an older record that looks the same. */
function isNew({ form }: Saving, row: Row, { sent, time }: LostSave) {
  // Every new record that has files has a relation of its own.
  const sharesFiles = (field: SingleField) =>
    field.kind === 'files' && !!sent[field.relation] && row[field.relation] === sent[field.relation]
  const created = Object.keys(row).find((member) => /CreateTime$/.test(member) && row[member])
  const isRecent = !!created && dayjs(row[created]).valueOf() > time - clockTolerance
  return isRecent || fieldsOf(form).some(sharesFiles)
}

/**
 * Finds a new record whose answer was lost among the newest of its lists, or nothing if that can't be told. The `known`
 * ids are those of other records.
 */
export async function findFiled(family: Saving, lost: LostSave, query: Screen['query'], known: Set<string>) {
  const { key } = family
  for (const list of listsOf(family as Family)) {
    const { radio } = list
    const paged = useRows(
      list,
      useEnv([], query),
      radio ? { [radio.field]: radio.initial ?? radio.options[0]![1] } : {},
    )
    await paged.first()
    for (const row of paged.rows.value) {
      if (!row[key] || known.has(String(row[key])) || !isNew(family, row, lost)) continue
      const stored = await (readAgain(family, row[key]) ?? row)
      if (stored && isSent(family, stored, lost.sent)) return stored
    }
  }
}

/** Whether a record's flow has begun since it was saved, or it is approved. */
export async function hasBegun(family: Saving, draft: Progress, isNew: boolean): Promise<boolean> {
  const { savedId } = draft
  const now = (await readAgain(family, savedId)) ?? {}
  const state = changedState(family, draft, now)
  if (state && (!isNew || now[state] == 7)) return true
  // The history of an older record may be that of an earlier submission.
  return isNew && !!(await rowsOf(getApproveList({ entityid: savedId })).catch(unlessFailed))?.length
}
