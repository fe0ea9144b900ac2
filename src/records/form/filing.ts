import { ref } from 'vue'
import type { Screen } from '@/navigation'
import { Settingapprovalstatus, submitFlow, type filetemplate } from '@/server/api/flow'
import { Cancelled, NoAnswer, Refusal } from '@/server/errors'
import { answered, tell } from '@/ui/confirmed'
import { toast } from '@/ui/feedback'
import type { Action } from './definition'
import { draftOf, fateOf, type Fate, type LostSave, type Progress } from './drafts'
import { fieldsOf } from './input'
import { allowChange, findFiled, hasBegun, isSent, laidOn, readNow, statesIn, type Saving } from './stored'
import type { Family, Row } from '../types'

interface Filed {
  record: Row
  draft: string
  /** Waits for the lookups that the record needs before it can be sent. */
  ready: (action: Action) => Promise<unknown>
  template: () => Promise<filetemplate>
}

export const withoutShown = (record: Row): Row =>
  JSON.parse(JSON.stringify(record, (key, value) => (key.startsWith('_') ? undefined : value)))

const saved: Fate = { news: '这条记录已经保存，但还没有提交。' }
const maybeChanged: Fate = { news: '上次发送后没有收到服务器的答复，修改可能已经保存。' }
const maybeSaved: Fate = {
  news: '上次发送后没有收到服务器的答复，这条记录可能已经保存。',
  risk: '再次发送可能产生重复的记录。',
}
const maybeBegun: Fate = {
  news: '上次提交后没有收到服务器的答复，流程可能已经发起。',
  risk: '再次发送可能重复发起流程。',
}
const maybeApproved: Fate = {
  news: '上次提交后没有收到服务器的答复，这条记录可能已经生效。',
  risk: '再次发送可能改动已生效的记录。',
}

/** Where a form's record is found once it has been sent. */
function listAfter({ form, key }: Saving, token: string, record: Row, action: Action) {
  const { first, savedId } = draftOf(token)
  return form!.returnTo?.({ ...record, [key]: savedId }, { action, query: first?.query ?? {} }) ?? { path: './index' }
}

/** Asks before something is sent again that may have arrived. The list can be looked at first, above the form. */
async function consent({ news, risk }: Fate, screen: Screen, list: ReturnType<typeof listAfter>) {
  const buttons = { confirmButtonText: '再次发送', cancelButtonText: '查看列表' }
  const answer = await answered({ message: `${news}${risk}`, ...buttons }, screen)
  if (answer === false) await screen.open(list.path, list.query)
  if (!answer) throw new Cancelled()
}

/** Sends a call. If its answer is lost, or the app ends before it comes, `doubt` says what may have become of the record. */
export async function send<T>(
  screen: Screen,
  token: string,
  call: () => Promise<T>,
  doubt: Partial<Progress>,
): Promise<T> {
  const draft = draftOf(token)
  draft.doubt = doubt
  return screen.write(call).catch((error) => {
    // A refusal doesn't clear an earlier doubt: the server may refuse just because the first request arrived.
    Object.assign(draft, error instanceof NoAnswer && doubt, { doubt: undefined })
    throw error
  })
}

/** The ids of the records that this app has saved. None of them is a later one that looks the same. */
const savedHere = new Set<string>()

/** Notes what was sent as saved. */
function noteSaved(family: Saving, draft: Progress, savedId: string | undefined, { record, sent }: LostSave) {
  if (savedId) savedHere.add(String(savedId))
  const fate = savedId ? saved : maybeSaved
  Object.assign(draft, { savedId, read: record, states: statesIn(family, sent), saved: fate, lost: undefined })
}

/** Some endpoints answer `true` or the whole record instead of an id. */
const idIn = (answer: any, key: string): string | undefined =>
  (typeof answer === 'object' ? answer?.[key] : answer !== true && answer) || undefined

/** After a save that gave no id, a new record may be found in the list. Then it counts as saved. */
async function findLost(family: Saving, token: string) {
  const draft = draftOf(token)
  const { lost, savedId, first, press } = draft
  if (!lost || savedId || lost.record[family.key]) return
  const { query = first!.query } = listAfter(family, token, lost.record, 'save')
  const stored = await findFiled(family, lost, query as Screen['query'], savedHere)
  if (stored) noteSaved(family, draft, stored[family.key], lost)
  if (press !== draft.press) throw new Cancelled()
}

/** Whether the server holds this record from an earlier press. */
const isSaved = ({ savedId, lost, read }: Progress, record: Row) =>
  !!savedId && !lost && JSON.stringify(read) === JSON.stringify(record)

/**
 * Saves a record from this screen. If its draft was saved before, that id is sent too, so that a second press makes no
 * second record.
 */
export async function saveDraft(
  family: Saving,
  token: string,
  record: Row,
  screen = draftOf(token).first!,
): Promise<void> {
  const { key, form } = family
  const draft = draftOf(token)
  const { press } = draft

  await findLost(family, token)
  const id = draft.savedId ?? record[key]
  const now = id && (await readNow(family, id, draft.read))
  // Nobody is asked about a press that has been given up.
  if (press !== draft.press) throw new Cancelled()
  if (now) allowChange(family, now, screen)
  if (now && draft.lost && isSent(family, now, draft.lost.sent)) noteSaved(family, draft, id, draft.lost)
  // An unchanged record isn't saved again: if its flow has begun meanwhile, that would turn it back into a draft.
  const unchanged = isSaved(draft, record)
  const whole = now && !unchanged ? await laidOn(family, now, record, draft, screen) : record
  const fate = fateOf(draft)
  if (fate?.risk) await consent(fate, screen, listAfter(family, token, record, 'save'))
  if (unchanged) return

  const sent = id ? { ...whole, [key]: id } : whole
  const lost = { record, sent, time: Date.now() }
  const doubt = { saved: id ? maybeChanged : maybeSaved, lost }
  const answer = await send(screen, token, () => form!.save(sent), doubt)
  noteSaved(family, draft, idIn(answer, key) ?? id, lost)
  if (!draft.savedId) draft.lost = lost
  draft.doubt = undefined
}

/** Like `saveDraft`, but throws if no id comes back, since the record can't be submitted without one. */
export async function saveForSubmission(family: Saving, token: string, record: Row, screen: Screen): Promise<string> {
  await saveDraft(family, token, record, screen)
  await findLost(family, token)
  const { savedId } = draftOf(token)
  if (savedId) return savedId
  throw new Refusal('服务器没有返回记录编号，未能提交。记录可能已经保存，请到列表中查看')
}

/** Starts the flow of a saved record, and gives the server's message. */
export const submitDraft = async (screen: Screen, token: string, submission: Row): Promise<string | undefined> =>
  (await send(screen, token, () => submitFlow.withMessage(submission), { submitted: maybeBegun })).message

/** Closes all copies of the form, since sending one of them would file the record again. */
export function leaveFiled(family: Family, screen: Screen, token: string, record: Row, action: Action) {
  const { path, query } = listAfter(family, token, record, action)
  return (draftOf(token).first ?? screen).returnTo(path, query)
}

/**
 * After a submission that got no answer, the record's flow may turn out to have begun. Then this leaves the form as after
 * a success, and gives true.
 */
export async function leaveIfBegun(family: Family, screen: Screen, token: string, record: Row): Promise<boolean> {
  const draft = draftOf(token)
  const { press } = draft
  if (!draft.submitted || !(await hasBegun(family, draft, !record[family.key]))) return false
  if (screen.closed || press !== draft.press) throw new Cancelled()
  if (isSaved(draft, record)) toast.success('已提交')
  else await tell({ title: '已提交', message: '上次提交已经成功，此后的修改没有提交。' }, screen)
  await leaveFiled(family, screen, token, record, 'submit')
  return true
}

/** The form's "保存" and "提交". While one of them runs, further presses are ignored. */
export function useFiling(family: Family, screen: Screen, { record, draft, ready, template }: Filed) {
  const form = family.form!
  const shared = draftOf(draft)
  const busy = ref<Action>()

  function toSave(): Row {
    const plain = JSON.parse(JSON.stringify(record))
    for (const field of fieldsOf(form))
      if (field.kind === 'number' && field.asNumber) plain[field.field] = Number(plain[field.field] ?? 0)
    return withoutShown(form.beforeSave?.(plain) ?? plain)
  }

  /** Gives up a press that still waits for a lookup. */
  function stop() {
    shared.press++
    busy.value = undefined
  }

  async function locked(action: Action, task: () => Promise<void>) {
    if (busy.value) return
    const mine = ++shared.press
    busy.value = action
    try {
      await ready(action).finally(() => {
        if (mine !== shared.press) throw new Cancelled()
      })
      await task()
    } finally {
      if (mine === shared.press) busy.value = undefined
    }
  }

  const save = () =>
    locked('save', async () => {
      const sent = toSave()
      if (await leaveIfBegun(family, screen, draft, sent)) return
      await saveDraft(family, draft, sent, screen)
      await leaveFiled(family, screen, draft, sent, 'save')
    })

  /** Only the template can say that no flow is needed, so nothing is sent until it has loaded. */
  const submit = () =>
    locked('submit', async () => {
      const { tNeedflow } = await template()
      const sent = toSave()
      if (form.alwaysFlow || tNeedflow == 1) return screen.open('./submit', { pars: sent, draft })
      if (await leaveIfBegun(family, screen, draft, sent)) return
      const fileid = await saveForSubmission(family, draft, sent, screen)
      await send(screen, draft, () => Settingapprovalstatus({ fileid, filestatus: 7 }), { submitted: maybeApproved })
      await leaveFiled(family, screen, draft, sent, 'submit')
    })

  return { busy, stop, save, submit }
}
