import { ref } from 'vue'
import type { Screen } from '@/navigation'
import { Settingapprovalstatus, submitFlow, type filetemplate } from '@/server/api/flow'
import { same } from '@/server/alike'
import { isUnsaved, type Lost } from '@/server/entered'
import { Cancelled, NoAnswer, Refusal } from '@/server/errors'
import { unsent } from '@/server/unsent'
import { answered, tell } from '@/ui/confirmed'
import { toast } from '@/ui/feedback'
import type { Action } from './definition'
import { shapeOf } from './changes'
import { beginPress, draftOf, fateOf, knownOf, type Draft, type Fate, type Press, type Progress } from './drafts'
import { fieldsOf } from './input'
import { findFiled, keywordFor } from './lost'
import { hasBegun, laidOnStored, readBack, type Saving } from './stored'
import { listsOf } from '../family'
import type { Family, Row } from '../types'

interface Filed {
  record: Row
  token: string
  /** Waits for the lookups that the record needs before it can be sent. */
  ready: (action: Action, press: Press) => Promise<unknown>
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

/**
 * Asks once in a press before something is sent again that may have arrived. The list can be looked at first. Gives whether
 * he was asked: it may have arrived meanwhile.
 */
async function askedToRepeat(family: Saving, press: Press, record: Row): Promise<boolean> {
  const { screen, token } = press
  const { news, risk } = fateOf(draftOf(token)) ?? {}
  if (!risk || press.isRepeated) return false
  const buttons = { confirmButtonText: '再次发送', cancelButtonText: '查看列表' }
  const answer = await answered({ message: `${news}${risk}`, ...buttons }, screen)
  const { path, query } = listAfter(family, token, record, 'save')
  const [keyword] = listsOf(family).flatMap((list) => keywordFor(list, record) || [])
  const showList = family.showList ?? (() => screen.open(path, keyword ? { ...query, keyword } : query))
  if (answer === false) await showList()
  if (!answer) throw new Cancelled()
  return (press.isRepeated = true)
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

/** Like `send`. If it fails, the form goes on with the record as the server has it by then. */
const sendOn: <T>(family: Saving, ...sending: Parameters<typeof send<T>>) => Promise<T> = (family, ...sending) =>
  send(...sending).catch((error) => {
    void readBack(family, draftOf(sending[1]))
    throw error
  })

const mostKnown = 50
/** The ids of the records that were filed on this phone. None of them is a later one that looks the same. */
const filedHere = () => unsent<string[]>('filed')

/** Notes that a record is saved, by this save if one was needed. */
function noteSaved(family: Saving, draft: Draft, savedId: string, save?: Lost) {
  const filed = filedHere()
  const others = (filed.read() ?? []).filter((id) => id !== savedId)
  filed.keep([...others, savedId].slice(-mostKnown))
  const { created = !draft.read?.[family.key] } = draft
  const known = save && { held: save.record, lost: [] }
  Object.assign(draft, { savedId, created, open: [], ...known, saved })
}

/** Some endpoints answer `true`, the number of changed rows or the whole record instead of an id. */
function idIn(answer: any, key: string): string | undefined {
  const id = typeof answer === 'object' ? answer?.[key] : answer
  return [true, 1, '1'].includes(id) ? undefined : id || undefined
}

/** After a save that gave no id, a new record may be found in the list. Then it counts as saved. */
async function findLost(family: Saving, { screen, token, goOn }: Press) {
  const draft = draftOf(token)
  const { savedId, first } = draft
  const lost = [...(draft.lost ?? [])].reverse()
  const last = lost[0]?.record
  if (!last || savedId || last[family.key]) return
  const { query = first!.query } = listAfter(family, token, last, 'save')
  const known = filedHere().read() ?? []
  const isOther = (id: unknown) => known.includes(String(id))
  const arrived = await findFiled({ family, lost, query: query as Screen['query'], isOther, screen })
  // The draft may belong to another entry by now.
  goOn()
  if (!arrived) return
  noteSaved(family, draft, arrived.id, arrived)
  // Another of them may have made it all the same.
  draft.lost = lost.filter(({ record }) => record !== arrived.record).reverse()
}

/** Saves a record. If its draft was saved before, that id is sent too, so that a second press makes no second record. */
export async function saveDraft(family: Saving, press: Press, record: Row, action: Action = 'save'): Promise<void> {
  const { key, form } = family
  const { screen, token } = press
  const draft = draftOf(token)

  await findLost(family, press)
  if (await askedToRepeat(family, press, record)) await findLost(family, press)
  const id = draft.savedId ?? record[key]
  const { record: whole, changed } = id
    ? await laidOnStored(family, id, record, press, action)
    : { record, changed: true }
  // What the server holds already isn't saved again: if its flow has begun meanwhile, that would make it a draft again.
  if ((draft.savedId || fateOf(draft)) && !changed) return noteSaved(family, draft, String(id))

  const outgoing = id ? { ...whole, [key]: id } : whole
  const earlier = draft.lost?.filter((each) => !same(each.record, outgoing)) ?? []
  const lost = [...earlier, { record: outgoing, time: Date.now() }]
  const doubt = { saved: id ? maybeChanged : maybeSaved, lost }
  const answer = await sendOn(family, screen, token, () => form!.save(outgoing), doubt)
  Object.assign(draft, doubt)
  const savedId = id || idIn(answer, key)
  if (savedId) noteSaved(family, draft, String(savedId), { record: outgoing, time: Date.now() })
  draft.doubt = undefined
}

/** Like `saveDraft`, but throws if no id comes back, since the record can't be submitted without one. */
export async function saveForSubmission(family: Saving, press: Press, record: Row): Promise<string> {
  await saveDraft(family, press, record, 'submit')
  await findLost(family, press)
  const { savedId } = draftOf(press.token)
  if (savedId) return savedId
  throw new Refusal('服务器没有返回记录编号，未能提交。记录可能已经保存，请到列表中查看')
}

/** Starts the flow of a saved record, and gives the server's message. */
export const submitDraft = async (family: Saving, { screen, token }: Press, submission: Row) =>
  (await sendOn(family, screen, token, () => submitFlow.withMessage(submission), { submitted: maybeBegun })).message

/** Closes all copies of the form, since sending one of them would file the record again. */
export function leaveFiled(family: Family, { screen, token }: Press, record: Row, action: Action) {
  const { path, query } = listAfter(family, token, record, action)
  return (draftOf(token).first ?? screen).returnTo(path, query)
}

/**
 * The flow of a record that was saved before may have begun: by a submission that got no answer, or on another device.
 * Then this leaves the form, and gives true.
 */
export async function leaveIfBegun(family: Family, press: Press, record: Row): Promise<boolean> {
  await findLost(family, press)
  const { screen, token, goOn } = press
  const draft = draftOf(token)
  const { submitted, created } = draft
  // Whoever changes an older record is asked when it is saved.
  if (!(submitted || created) || family.form!.withoutFlow) return false
  const isBegun = await hasBegun(family, draft)
  goOn()
  if (!isBegun) return (await askedToRepeat(family, press, record)) && leaveIfBegun(family, press, record)
  const isSaved = !isUnsaved(record, knownOf(draft).held, shapeOf(fieldsOf(family.form)))
  const end = isSaved ? '' : '，此后的修改没有提交'
  if (!submitted) await tell({ title: '已提交', message: `这条记录已在别处提交审批${end}。` }, screen)
  else if (isSaved) toast.success('已提交')
  else await tell({ title: '已提交', message: `上次提交已经成功${end}。` }, screen)
  await leaveFiled(family, press, record, 'submit')
  return true
}

/** The form's "保存" and "提交". While one of them runs, further presses are ignored. */
export function useFiling(family: Family, screen: Screen, { record, token, ready, template }: Filed) {
  const form = family.form!
  const shared = draftOf(token)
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

  async function locked(action: Action, task: (press: Press) => Promise<void>) {
    if (busy.value) return
    const press = beginPress(screen, token)
    busy.value = action
    try {
      await ready(action, press).finally(press.goOn)
      await task(press)
    } finally {
      if (!press.isOver()) busy.value = undefined
    }
  }

  const save = () =>
    locked('save', async (press) => {
      const sent = toSave()
      if (await leaveIfBegun(family, press, sent)) return
      await saveDraft(family, press, sent)
      await leaveFiled(family, press, sent, 'save')
    })

  /** Only the template can say that no flow is needed, so nothing is sent until it has loaded. */
  const submit = () =>
    locked('submit', async (press) => {
      const { tNeedflow } = await template()
      press.goOn()
      const sent = toSave()
      if (form.alwaysFlow || tNeedflow == 1) return screen.open('./submit', { pars: sent, draft: token })
      if (await leaveIfBegun(family, press, sent)) return
      const fileid = await saveForSubmission(family, press, sent)
      const approve = () => Settingapprovalstatus({ fileid, filestatus: 7 })
      await sendOn(family, screen, token, approve, { submitted: maybeApproved })
      await leaveFiled(family, press, sent, 'submit')
    })

  return { busy, stop, save, submit }
}
