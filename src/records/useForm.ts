import { reactive, ref } from 'vue'
import { unpack, type Screen } from '@/navigation'
import { store } from '@/phone/store'
import { getTemplatebyfileid, Settingapprovalstatus, type filetemplate } from '@/server/api/flow'
import { getUserInfoById } from '@/server/api/organisation'
import { Refusal } from '@/server/errors'
import { must } from '@/server/request'
import { draftOf, endDraft, newDraft } from './drafts'
import { provideForm, useEntries } from './entries'
import { dictionariesOf, useEnv } from './env'
import { flat, type ChosenField } from './input'
import { blank, enteredIn } from './rules'
import type { Family, Row } from './types'

/** The query key under which a picker screen hands its row back. */
export const pickedKey = (field: ChosenField) => ({ project: 'pro', contract: 'con' })[field.kind as string] ?? field.screen ?? ''

export function useForm(family: Family, screen: Screen, change: boolean) {
  const form = family.form!
  const shownFields = (change && form.edit?.fields) || form.fields
  const fields = flat(shownFields)
  const query = screen.query
  const draft = query.draft || newDraft()
  const half = unpack<Row>(query.pars)
  const company = form.company ?? { cName: 'cName', cId: 'cId', cCreditCode: 'cCreditCode' }
  const named = ['tId', 'tCode', 'fileTitle', ...Object.values(company)]
  const fresh = (): Row => ({ ...Object.fromEntries(named.map((key) => [key, ''])), ...blank(fields), ...structuredClone(form.initial) })
  const entries = useEntries(fields, reactive(half ?? fresh()), form.initial)
  const { record, take } = entries
  const env = useEnv(dictionariesOf.form(family), family.config, query)
  const template = ref<filetemplate>()
  const busy = ref('')
  /** Whether the fields hold what the record holds; until then nothing can be typed that an answer would replace. */
  const loaded = ref(!change || !!half)
  const problem = ref('')
  const prefix = family.key.replace(/Id$/, '')

  function takeTemplate() {
    const { tId, tCode, tName } = template.value ?? {}
    if (tId) Object.assign(record, { tId, tCode, fileTitle: tName })
  }

  async function readTemplate() {
    const found = (await must(getTemplatebyfileid({ templatecode: family.code })))?.filetemplate
    if (!found) throw new Refusal('没有找到流程模板，暂时不能提交')
    template.value = found
    takeTemplate()
  }

  async function readCompany() {
    if (!Object.keys(company).length) return
    const user: Row | undefined = (await getUserInfoById({ uId: store.get('userID') }))?.data
    if (user) for (const [source, key] of Object.entries(company)) record[key] = user[source]
  }

  /** The stored record wins over what a new one would begin with; the template stays the current one. */
  async function readStored() {
    problem.value = ''
    const stored = await must<Row>(form.edit!.load({ [family.key]: query.entityID })).catch((error: Error) => {
      problem.value = error instanceof Refusal ? error.message : '加载失败'
      throw error
    })
    Object.assign(record, stored)
    for (const field of fields) if (field.kind === 'day') record[field.field] = String(record[field.field] ?? '').slice(0, 10)
    form.edit!.afterLoad?.(record)
    takeTemplate()
    opened = enteredIn(fields, record)
    loaded.value = true
  }

  let templated = readTemplate()
  // Without an answer the company stays as it is; the user has been told.
  let ready = change ? (half ? undefined : readStored()) : readCompany().catch(() => {})
  const retry = () => (ready = readStored())

  const [creatorId, creatorName] = form.creator ?? [`${prefix}CreateUid`, `${prefix}CreateUname`]
  if (!change) Object.assign(record, { [creatorId]: store.get('userID'), [creatorName]: store.get('username') })

  for (const field of fields) {
    const row = 'taken' in field && field.screen ? unpack<Row>(query[pickedKey(field)]) : undefined
    if (row) take(field as ChosenField, row)
  }

  let opened = enteredIn(fields, record)
  /** Whether leaving would lose something. */
  const touched = () => enteredIn(fields, record) !== opened

  const toSave = (): Row => {
    const known = draftOf(draft).savedId
    const plain = { ...JSON.parse(JSON.stringify(record)), ...(known ? { [family.key]: known } : {}) }
    return form.beforeSave?.(plain) ?? plain
  }

  /** The answered id is kept, so that another press goes on with the same record. */
  async function saveRecord(): Promise<string> {
    const known = draftOf(draft)
    known.savedId = (await must<string>(form.save(toSave()))) || known.savedId
    return known.savedId!
  }

  async function leave() {
    endDraft(draft)
    await screen.returnTo('./index')
  }

  async function locked(action: string, task: () => Promise<void>) {
    if (busy.value) return
    busy.value = action
    try {
      await ready
      await task()
    } finally {
      busy.value = ''
    }
  }

  const save = () =>
    locked('save', async () => {
      await saveRecord()
      await leave()
    })

  /** Nothing is approved by accident: without the template's word nothing is sent. */
  const submit = () =>
    locked('submit', async () => {
      if (!template.value) await templated.catch(() => (templated = readTemplate()))
      if (form.alwaysFlow || template.value!.tNeedflow == 1) return screen.open('./submit', { pars: toSave(), draft })
      const fileid = await saveRecord()
      await must(Settingapprovalstatus({ fileid, filestatus: 7 }))
      await leave()
    })

  provideForm({ ...entries, env, screen, draft })
  return { ...entries, fields: shownFields, template, busy, loaded, problem, retry, touched, save, submit }
}
