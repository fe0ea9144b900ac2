import { ref } from 'vue'
import type { Screen } from '@/navigation'
import { Settingapprovalstatus, submitFlow, type filetemplate } from '@/server/api/flow'
import { Cancelled, NoAnswer, Refusal } from '@/server/errors'
import { confirmed } from '@/ui/confirmed'
import type { Action } from './definition'
import { draftOf } from './drafts'
import { fieldsOf } from './input'
import type { Family, Row } from '../types'

interface Filed {
  record: Row
  draft: string
  /** Waits for the lookups that the record needs before it can be sent. */
  ready: (action: Action) => Promise<unknown>
  template: () => Promise<filetemplate>
}

type Saving = { key: string; form?: { save: (record: Row) => Promise<string> } }

export const withoutShown = (record: Row): Row =>
  JSON.parse(JSON.stringify(record, (key, value) => (key.startsWith('_') ? undefined : value)))

const maybeSaved =
  '上次发送后没有收到服务器的答复，这条记录可能已经保存。请先到列表中查看，再次发送可能产生重复的记录。'
const maybeBegun = '上次提交后没有收到服务器的答复，流程可能已经发起。请先到列表中查看，再次发送可能重复发起流程。'

const maybeApproved =
  '上次提交后没有收到服务器的答复，这条记录可能已经生效。请先到列表中查看，再次发送可能改动已生效的记录。'

/**
 * A catch handler that marks the draft if the response was lost. A later refusal doesn't clear the mark, since the
 * server may refuse just because the first request arrived.
 */
const doubting = (token: string, doubt: string) => (error: unknown) => {
  if (error instanceof NoAnswer) draftOf(token).submittedInDoubt = doubt
  throw error
}

async function consent(message: string) {
  const given = await confirmed({ message, confirmButtonText: '再次发送', cancelButtonText: '暂不发送' })
  if (!given) throw new Cancelled()
}

/**
 * Saves a record. If its draft was saved before, that id is sent too, so that a second press makes no second record.
 */
export async function saveDraft({ form, key }: Saving, token: string, record: Row): Promise<string | undefined> {
  const draft = draftOf(token)
  const text = JSON.stringify(record)
  if (draft.inDoubt || draft.submittedInDoubt) await consent(draft.submittedInDoubt ?? maybeSaved)
  // An unchanged record isn't saved again: if its flow has begun meanwhile, that would turn it back into a draft.
  if (draft.savedId && draft.savedText === text) return draft.savedId

  const known = draft.savedId ? { ...record, [key]: draft.savedId } : record
  draft.savedText = undefined
  const id = await form!.save(known).catch((error) => {
    if (!known[key] && error instanceof NoAnswer) draft.inDoubt = true
    else if (error instanceof Refusal) draft.inDoubt = false
    throw error
  })
  draft.inDoubt = false
  // Some endpoints answer `true` or the whole record instead of an id.
  draft.savedId = (typeof id !== 'object' && typeof id !== 'boolean' && id) || known[key]
  draft.savedText = text
  return draft.savedId
}

/** Like `saveDraft`, but throws if no id comes back, since the record can't be submitted without one. */
export async function saveForSubmission(family: Saving, token: string, record: Row): Promise<string> {
  const id = await saveDraft(family, token, record)
  if (id) return id
  draftOf(token).inDoubt = true
  throw new Refusal('服务器没有返回记录编号，未能提交。记录可能已经保存，请到列表中查看')
}

/** Starts the flow of a saved record, and gives the server's message. */
export async function submitDraft(token: string, submission: Row): Promise<string | undefined> {
  return (await submitFlow.withMessage(submission).catch(doubting(token, maybeBegun))).message
}

/** Closes all copies of the form, since sending one of them would file the record again. */
export function leaveFiled({ form, key }: Family, screen: Screen, token: string, record: Row, action: Action) {
  const { first = screen, savedId } = draftOf(token)
  const next = form!.returnTo?.({ ...record, [key]: savedId }, { action, query: first.query })
  return next ? first.returnTo(next.path, next.query) : first.returnTo('./index')
}

/** The form's "保存" and "提交". While one of them runs, further presses are ignored. */
export function useFiling(family: Family, screen: Screen, { record, draft, ready, template }: Filed) {
  const form = family.form!
  const busy = ref<Action>()

  function toSave(): Row {
    const plain = JSON.parse(JSON.stringify(record))
    for (const field of fieldsOf(form))
      if (field.kind === 'number' && field.asNumber) plain[field.field] = Number(plain[field.field] ?? 0)
    return withoutShown(form.beforeSave?.(plain) ?? plain)
  }

  async function locked(action: Action, task: () => Promise<void>) {
    if (busy.value) return
    busy.value = action
    try {
      await ready(action)
      await task()
    } finally {
      busy.value = undefined
    }
  }

  const save = () =>
    locked('save', async () => {
      const sent = toSave()
      await saveDraft(family, draft, sent)
      await leaveFiled(family, screen, draft, sent, 'save')
    })

  /** Only the template can say that no flow is needed, so nothing is sent until it has loaded. */
  const submit = () =>
    locked('submit', async () => {
      const { tNeedflow } = await template()
      const sent = toSave()
      if (form.alwaysFlow || tNeedflow == 1) return screen.open('./submit', { pars: sent, draft })
      const fileid = await saveForSubmission(family, draft, sent)
      await Settingapprovalstatus({ fileid, filestatus: 7 }).catch(doubting(draft, maybeApproved))
      await leaveFiled(family, screen, draft, sent, 'submit')
    })

  return { busy, save, submit }
}
