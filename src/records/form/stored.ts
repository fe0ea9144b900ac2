import type { Screen } from '@/navigation'
import { getApproveList } from '@/server/api/flow'
import { Cancelled, Refusal, unlessFailed } from '@/server/errors'
import { alike, isEmpty, madeOf, same } from '@/server/alike'
import { justRead, merge, pick, renewed, winnerIn, type Described, type Winner } from '@/server/entered'
import { rowsOf } from '@/server/request'
import { confirmed } from '@/ui/confirmed'
import { dayToSave } from '@/ui/date'
import { useEnv } from '../env'
import { stateMember } from '../family'
import { flowState } from '../formats'
import type { Family, Row } from '../types'
import { described, shapeOf } from './changes'
import type { Action, FormDefinition } from './definition'
import { copiesOf, draftOf, knownOf, type Draft, type Press, type Progress } from './drafts'
import type { SingleField } from './field'
import { fieldsOf, flat } from './input'
import { blank } from './rules'

// What the server holds of a form's record.

/** The part of a family that says how its records are saved. */
export interface Saving extends Pick<Family, 'key' | 'list' | 'details'> {
  form?: Partial<Omit<FormDefinition, 'save'>> & { save: (record: Row) => Promise<string> }
  /** Shows the list in which a record may have arrived. By default that is opened above the form. */
  showList?: () => void
}

/** Refuses the change of a record for which the family's list doesn't offer "编辑" any more. */
export function allowChange(family: Saving, stored: Row, screen: Screen) {
  const { canChange } = family.list ?? {}
  const state = stateMember(family)
  // The flow of a draft hasn't begun, so a server may give it no state.
  if (!canChange || canChange({ ...stored, [state]: isEmpty(stored[state]) ? 0 : stored[state] })) return
  screen.outdate()
  throw new Refusal('这条记录的流程状态已经改变，不能再修改或提交')
}

/**
 * Whether the record's flow has moved on since it was read. A draft's flow hasn't begun, whatever it was, and some forms
 * send a state themselves.
 */
function hasMoved(family: Saving, draft: Progress, now: Row) {
  const { read, held } = knownOf(draft)
  const state = stateMember(family)
  return !madeOf(0, now[state]) && [read, held].every((before) => !alike(before[state], now[state]))
}

/** A stored record as a form holds it. */
export function inForm(fields: SingleField[], stored: Row): Row {
  const held = { ...stored }
  for (const field of fields) {
    if (field.kind === 'rows') held[field.field] ??= []
    // An empty text would drop the files, whose ids a server needn't give back.
    if (field.kind === 'files') held[field.ids] ??= null
    if (field.kind === 'day' && !field.stored) held[field.field] = dayToSave(held[field.field])
  }
  return held
}

/** The lists within a record that have to be read by themselves. Without its lines' ids a save would create them again. */
async function readLines({ form }: Saving, id: string, held: Row): Promise<Row> {
  const lists = fieldsOf(form).map(async (field) => {
    if (field.kind !== 'rows' || !field.stored?.[1]) return []
    const [key, load] = field.stored
    const lines = await load(id)
    // They may come with members of their record, which would be out of date in the next save.
    const own = Object.keys(
      Object.assign({ [key]: '' }, blank(flat(field.fields)), field.line?.(held), ...(held[field.field] ?? [])),
    )
    return lines ? [[field.field, lines.map((line) => pick(line, own))]] : []
  })
  return Object.fromEntries((await Promise.all(lists)).flat())
}

/** Reads a record by its id, as its change form or its details do. Gives nothing if neither of them can. */
export const readAgain = ({ key, form, details }: Saving, id: unknown): Promise<Row | undefined> | undefined =>
  (form?.edit?.load ?? details?.load)?.({ [key]: id }).catch(unlessFailed)

/** The record as the server gives it now, or nothing if it can't be read. */
async function readNow(family: Saving, id: string, draft: Progress, mine: Row = {}): Promise<Row | undefined> {
  const { key, form } = family
  const { load, renew } = form?.edit ?? {}
  const fields = fieldsOf(form)
  const { read, held, lost } = knownOf(draft)
  const [stored, lines] = await Promise.all([
    load ? load({ [key]: id }) : renew ? renew(read) : readAgain(family, id),
    readLines(family, id, held),
  ])
  if (!Object.values(stored ?? {}).some((value) => !isEmpty(value))) {
    if (load) throw new Refusal('没有找到这条记录，它可能已被删除')
    return undefined
  }
  const now = inForm(fields, stored)
  // Details may know more of a record than its form sends.
  const own = Object.keys(Object.assign({}, read, mine, held, ...lost.map(({ record }) => record)))
  const members = [...own, ...shapeOf(fields).groups!.flat()]
  return { ...(load || renew ? now : pick(now, members)), ...lines, [key]: id }
}

/** All open copies of the form show the record as it is `now`, each with what was entered in it. */
function takeOver({ key, form }: Saving, draft: Draft, now: Row, winner?: Winner) {
  const before = knownOf(draft)
  const onNow = (mine: Row) => renewed({ ...before, mine }, now, shapeOf(fieldsOf(form)), winner)
  let entered = onNow(before.held)
  for (const copy of copiesOf(draft)) {
    // A new record has no id on the form yet, which isn't a cleared one.
    entered = onNow({ ...JSON.parse(JSON.stringify(copy)), [key]: now[key] })
    const { mine } = entered
    for (const member in mine) if (!same(copy[member], mine[member])) copy[member] = mine[member]
  }
  const { mine: _, ...known } = entered
  Object.assign(draft, known)
}

/** Lays what the user has entered on the record as the server holds it now. `changed` says whether it has to be saved. */
export async function laidOnStored(
  family: Saving,
  id: string,
  record: Row,
  press: Press,
  action: Action,
): Promise<{ record: Row; changed: boolean }> {
  const { key } = family
  const { screen, token, goOn } = press
  const draft = draftOf(token)
  const stored = await readNow(family, id, draft, record)
  goOn()
  const { held, lost } = knownOf(draft)
  const now: Row = stored ?? { ...held, [key]: id }
  // A form that was handed an older record hasn't read it.
  if (!draft.savedId) draft.read ??= pick(now, Object.keys(record))
  allowChange(family, now, screen)
  const env = useEnv([])
  const isMoved = hasMoved(family, draft, now)
  if (isMoved) await askDespite(action, flowState(now[stateMember(family)], now, env) as string, screen)
  const fields = fieldsOf(family.form)
  // What can't be read says nothing.
  const known = stored ? knownOf(draft) : { ...justRead(held), lost }
  const entered = { ...known, mine: { ...record, [key]: id } }
  const shape = shapeOf(fields)
  const inWords = described(fields, env)
  const describe: Described = async (clash) => {
    const words = await inWords(clash)
    goOn()
    return words
  }
  const winner = await winnerIn(entered, now, { shape, describe }, screen)
  if (stored) takeOver(family, draft, now, winner ?? 'mine')
  const { record: whole, changed } = merge(entered, now, shape, winner)
  // He was asked something, which may have taken minutes.
  if (isMoved || winner) return laidOnStored(family, id, whole, press, action)
  // A lost save may have arrived, which only shows where the record can be read.
  return { record: whole, changed: changed || (!stored && lost.length > 0) }
}

const despite: Record<Action, [what: string, go: string, wait: string]> = {
  save: ['仍要保存您修改的内容吗？', '仍要保存', '暂不保存'],
  submit: ['仍要保存您修改的内容，并重新发起审批吗？', '仍要提交', '暂不提交'],
}

/** The flow of the record has moved on since the user has read it. */
async function askDespite(action: Action, state: string, screen: Screen) {
  const [what, confirmButtonText, cancelButtonText] = despite[action]
  const message = `这条记录的流程状态在您打开后已经改变${state && `，现在是“${state}”`}。${what}`
  if (!(await confirmed({ message, confirmButtonText, cancelButtonText }, screen))) throw new Cancelled()
}

/**
 * Reads a record again that this form has sent and goes on with, since a server stores some values in another form and adds
 * some of its own. Only its flow state stays, by which the flow is known to have begun.
 */
export async function readBack(family: Saving, draft: Draft): Promise<void> {
  const { press, read, savedId = read?.[family.key] } = draft
  if (!savedId) return
  const now = await readNow(family, savedId, draft).catch(unlessFailed)
  // A later press reads it by itself, and goes on with what the form showed when it began.
  if (press !== draft.press || draft.read !== read) return
  const state = stateMember(family)
  if (now) takeOver(family, draft, { ...now, [state]: read?.[state] })
}

/** Whether a record's flow has begun since it was saved, or it is approved. */
export async function hasBegun(family: Saving, draft: Progress): Promise<boolean> {
  const { savedId, created } = draft
  const now = (await readAgain(family, savedId)) ?? {}
  if (!created) return hasMoved(family, draft, now)
  const isApproved = now[stateMember(family)] == 7 && hasMoved(family, draft, now)
  // The history of an older record may be that of an earlier submission.
  return isApproved || !!(await rowsOf(getApproveList({ entityid: savedId })).catch(unlessFailed))?.length
}
