import { inject, provide, reactive, ref, shallowReactive, shallowRef, type InjectionKey, type ShallowRef } from 'vue'
import type { Screen } from '@/navigation'
import { unpack } from '@/navigation'
import { store } from '@/phone/store'
import { getTemplatebyfileid, Settingapprovalstatus, type filetemplate } from '@/server/api/flow'
import { getUserInfoById } from '@/server/api/organisation'
import { Refusal } from '@/server/errors'
import { must } from '@/server/request'
import { draftOf, endDraft, newDraft } from './drafts'
import { dictionariesOf, useEnv } from './env'
import { flat, type Field } from './input'
import type { Env, Family, Row } from './types'

type Plain = ReturnType<typeof flat>[number]
type Chosen = Extract<Field, { taken: object }>

/** The query key under which a picker screen hands its row back. */
export const pickedKey = (field: Chosen) => ({ project: 'pro', contract: 'con' })[field.kind as string] ?? field.screen ?? ''

/** What a rule looks at, and where its message stands. */
export function keyOf(field: Plain): string {
  if ('field' in field && field.field) return field.field
  if ('caption' in field) return field.caption
  return 'relation' in field ? field.relation : ''
}

const isEmpty = (value: unknown) => value === undefined || value === null || String(value).trim() === '' || (Array.isArray(value) && !value.length)

const given = (field: Plain, record: Row) => record['ids' in field ? field.ids : keyOf(field)]

/** What a form's fields hold, as one text. */
const enteredIn = (fields: Plain[], record: Row) =>
  JSON.stringify(fields.map((field) => (field.kind === 'component' ? Object.keys(field.initial ?? {}).map((key) => record[key]) : given(field, record))))

/** The first rule that the field breaks. */
export function faultOf(field: Plain, record: Row): string {
  if (!('label' in field) || (field.show && !field.show(record))) return ''
  const value = given(field, record)
  if ('required' in field && field.required && isEmpty(value)) return field.required
  if (field.kind === 'number' && field.strict && !isEmpty(value) && Number.isNaN(Number(value))) return field.required ?? '请输入数字'
  const broken = 'rules' in field ? field.rules?.find((rule) => !rule.test(value, record)) : undefined
  return broken?.message ?? ''
}

/** A new record: every typed member is there from the start, chosen ones only once they are chosen. */
export function newRecord(fields: Plain[], initial: Row = {}, record: Row = { tId: '', tCode: '', fileTitle: '' }): Row {
  for (const field of fields) {
    if (field.kind === 'component') Object.assign(record, field.initial)
    else if (field.kind === 'files') Object.assign(record, { [field.relation]: '', [field.ids]: '' })
    else if ('field' in field) record[field.field] = 'initial' in field ? field.initial : field.kind === 'rows' ? [] : field.kind === 'switch' ? false : ''
  }
  return Object.assign(record, structuredClone(initial))
}

export interface FormState {
  record: Row
  env: Env
  errors: Record<string, string>
  screen: Screen
  draft: string
  /** The first rule that the last check found broken: its field comes to the front. */
  fault: ShallowRef<{ field: Plain } | undefined>
  take(field: Chosen, row: Row): void
}

const formKey: InjectionKey<FormState> = Symbol('form')
export const useFormState = () => inject(formKey)!
export const provideForm = (state: FormState) => provide(formKey, state)

export function useForm(family: Family, screen: Screen, change: boolean) {
  const form = family.form!
  const shownFields = (change && form.edit?.fields) || form.fields
  const fields = flat(shownFields)
  const query = screen.query
  const draft = query.draft || newDraft()
  const half = unpack<Row>(query.pars)
  const company = form.company ?? { cName: 'cName', cId: 'cId', cCreditCode: 'cCreditCode' }
  const noCompany = Object.fromEntries(Object.values(company).map((key) => [key, '']))
  const record = reactive<Row>(half ?? newRecord(fields, { ...noCompany, ...form.initial }))
  const errors = shallowReactive<Record<string, string>>({})
  const env = useEnv(dictionariesOf.form(family), family.config, query)
  const template = ref<filetemplate>()
  const busy = ref('')
  /** Whether the fields hold what the record holds; until then nothing can be typed that an answer would replace. */
  const loaded = ref(!change || !!half)
  const problem = ref('')
  const fault: FormState['fault'] = shallowRef()
  const prefix = family.key.replace(/Id$/, '')

  /** As a new record has it. */
  function empty(key: string) {
    if (key in (form.initial ?? {})) record[key] = form.initial![key]
    else delete record[key]
  }

  /** Copies a chosen row's values; another project clears what belonged to the former one. */
  function take(field: Chosen, row: Row) {
    if (field.kind === 'project') {
      const id = Object.keys(field.taken).find((key) => field.taken[key] === 'pId')
      if (id && record[id] !== row.pId)
        for (const other of fields)
          if ('ofProject' in other && other.ofProject) for (const key of Object.keys(other.taken)) empty(key)
    }
    for (const [key, source] of Object.entries(field.taken)) record[key] = row[source]
    delete errors[keyOf(field)]
  }

  async function readTemplate() {
    const found = (await must(getTemplatebyfileid({ templatecode: family.code })))?.filetemplate
    if (!found) throw new Refusal('没有找到流程模板，暂时不能提交')
    template.value = found
    Object.assign(record, { tId: found.tId, tCode: found.tCode, fileTitle: found.tName })
  }

  async function readCompany() {
    const user: Row | undefined = (await getUserInfoById({ uId: store.get('userID') }))?.data
    for (const [source, key] of Object.entries(company)) if (user) record[key] = user[source]
  }

  /** The stored record wins over what a new one would begin with; the template stays the current one. */
  async function readStored() {
    problem.value = ''
    const stored = await must<Row>(form.edit!.load({ [family.key]: query.entityID })).catch((error: Error) => {
      problem.value = error.message || '加载失败'
      throw error
    })
    Object.assign(record, stored)
    for (const field of fields) if (field.kind === 'day') record[field.field] = String(record[field.field] ?? '').slice(0, 10)
    form.edit!.afterLoad?.(record)
    if (template.value) Object.assign(record, { tId: template.value.tId, tCode: template.value.tCode, fileTitle: template.value.tName })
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
    if (row) take(field as Chosen, row)
  }

  let opened = enteredIn(fields, record)
  /** Whether leaving would lose something. */
  const touched = () => enteredIn(fields, record) !== opened

  /** Every broken rule shows at its field; the first one is given back. */
  function check(): Plain | undefined {
    let first: Plain | undefined
    for (const field of fields) {
      const fault = faultOf(field, record)
      if (fault) {
        errors[keyOf(field)] = fault
        first ??= field
      } else delete errors[keyOf(field)]
    }
    fault.value = first && { field: first }
    return first
  }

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

  const state: FormState = { record, env, errors, screen, draft, fault, take }
  provideForm(state)
  return { ...state, fields: shownFields, template, busy, loaded, problem, retry, touched, check, save, submit }
}
