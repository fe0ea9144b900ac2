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
  /** What the record needs before it can be sent. */
  ready: (action: Action) => Promise<unknown>
  template: () => Promise<filetemplate>
}

type Saving = { key: string; form?: { save: (record: Row) => Promise<string> } }

export const withoutShown = (record: Row): Row =>
  JSON.parse(JSON.stringify(record, (key, value) => (key.startsWith('_') ? undefined : value)))

const maybeSaved =
  '上次发送后没有收到服务器的答复，这条记录可能已经保存。请先到列表中查看，再次发送可能产生重复的记录。'
const maybeBegun = '上次提交后没有收到服务器的答复，流程可能已经发起。请先到列表中查看，再次发送可能重复发起流程。'

async function consent(message: string) {
  const given = await confirmed({ message, confirmButtonText: '再次发送', cancelButtonText: '暂不发送' })
  if (!given) throw new Cancelled()
}

/** Saves a record under the id that its draft was answered before: another press goes on with the same record. */
export async function saveDraft({ form, key }: Saving, token: string, record: Row): Promise<string> {
  const draft = draftOf(token)
  const text = JSON.stringify(record)
  if (draft.inDoubt || draft.flowInDoubt) await consent(draft.flowInDoubt ? maybeBegun : maybeSaved)
  // Saved once more, a record whose flow has begun meanwhile would be a draft again.
  if (draft.savedId && draft.savedText === text) return draft.savedId

  const known = draft.savedId ? { ...record, [key]: draft.savedId } : record
  draft.savedText = undefined
  const id = await form!.save(known).catch((error) => {
    if (!known[key] && error instanceof NoAnswer) draft.inDoubt = true
    else if (error instanceof Refusal) draft.inDoubt = false
    throw error
  })
  draft.inDoubt = false
  draft.savedId = id || known[key]
  draft.savedText = text
  return draft.savedId!
}

/** Hands a saved record to its flow, and gives the server's word on it. */
export async function submitDraft(token: string, submission: Row): Promise<string | undefined> {
  const draft = draftOf(token)
  const { message } = await submitFlow.withMessage(submission).catch((error) => {
    // An earlier doubt stays: this one may be refused just because that one arrived.
    if (error instanceof NoAnswer) draft.flowInDoubt = true
    throw error
  })
  return message
}

/** No copy of the form stays on the stack: sent from there, the record would be filed again. */
export function leaveFiled({ form, key }: Family, screen: Screen, token: string, record: Row, action: Action) {
  const { first = screen, savedId } = draftOf(token)
  const next = form!.returnTo?.({ ...record, [key]: savedId }, { action, query: first.query })
  return next ? first.returnTo(next.path, next.query) : first.returnTo('./index')
}

/** Saves a form's record and submits it: one press, one record. */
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

  /** Nothing is approved by accident: without the template's word nothing is sent. */
  const submit = () =>
    locked('submit', async () => {
      const { tNeedflow } = await template()
      const sent = toSave()
      if (form.alwaysFlow || tNeedflow == 1) return screen.open('./submit', { pars: sent, draft })
      const fileid = await saveDraft(family, draft, sent)
      await Settingapprovalstatus({ fileid, filestatus: 7 })
      await leaveFiled(family, screen, draft, sent, 'submit')
    })

  return { busy, save, submit }
}
