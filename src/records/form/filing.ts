import { ref } from 'vue'
import type { Screen } from '@/navigation'
import { Settingapprovalstatus, type filetemplate } from '@/server/api/flow'
import { must } from '@/server/request'
import { draftOf, endDraft } from './drafts'
import type { Family, Row } from '../types'

interface Filed {
  record: Row
  draft: string
  /** What the record needs before it can be sent. */
  ready: () => Promise<unknown>
  template: () => Promise<filetemplate>
}

/** Saves a record under the id that its draft was answered before: another press goes on with the same record. */
export async function saveDraft({ form, key }: Family, token: string, record: Row): Promise<string> {
  const draft = draftOf(token)
  const known = draft.savedId ? { ...record, [key]: draft.savedId } : record
  return (draft.savedId = (await must<string>(form!.save(known))) || known[key])
}

/** Saves a form's record and submits it: one press, one record. */
export function useFiling(family: Family, screen: Screen, { record, draft, ready, template }: Filed) {
  const form = family.form!
  const busy = ref<'save' | 'submit'>()

  function toSave(): Row {
    const plain = JSON.parse(JSON.stringify(record))
    return form.beforeSave?.(plain) ?? plain
  }

  async function leave() {
    endDraft(draft)
    await screen.returnTo('./index')
  }

  async function locked(action: 'save' | 'submit', task: () => Promise<void>) {
    if (busy.value) return
    busy.value = action
    try {
      await ready()
      await task()
    } finally {
      busy.value = undefined
    }
  }

  const save = () =>
    locked('save', async () => {
      await saveDraft(family, draft, toSave())
      await leave()
    })

  /** Nothing is approved by accident: without the template's word nothing is sent. */
  const submit = () =>
    locked('submit', async () => {
      const { tNeedflow } = await template()
      if (form.alwaysFlow || tNeedflow == 1) return screen.open('./submit', { pars: toSave(), draft })
      const fileid = await saveDraft(family, draft, toSave())
      await must(Settingapprovalstatus({ fileid, filestatus: 7 }))
      await leave()
    })

  return { busy, save, submit }
}
