import { reactive, ref } from 'vue'
import { unpack, type Screen } from '@/navigation'
import { store } from '@/phone/store'
import { getTemplatebyfileid, type filetemplate } from '@/server/api/flow'
import { getUserInfoById } from '@/server/api/organisation'
import { problemOf, Refusal, report } from '@/server/errors'
import { must } from '@/server/request'
import { newDraft } from './drafts'
import { provideForm, useEntries } from './entries'
import { dictionariesOf, useEnv } from '../env'
import { useFiling } from './filing'
import { flat, type ChosenField, type SingleField } from './input'
import { once } from '@/server/once'
import { blank, enteredIn } from './rules'
import type { FormDefinition } from './definition'
import type { Family, Row } from '../types'

/** The query key under which a picker screen hands its row back. */
export const pickedKey = (field: ChosenField) =>
  ({ project: 'pro', contract: 'con' })[field.kind as string] ?? field.screen ?? ''

const companyOf = ({ company }: FormDefinition) => company ?? { cName: 'cName', cId: 'cId', cCreditCode: 'cCreditCode' }

function newRecord(form: FormDefinition, fields: SingleField[]): Row {
  const filledIn = ['tId', 'tCode', 'fileTitle', ...Object.values(companyOf(form))]
  return { ...Object.fromEntries(filledIn.map((key) => [key, ''])), ...blank(fields), ...structuredClone(form.initial) }
}

function enterCreator({ key, form }: Family, record: Row) {
  const prefix = key.replace(/Id$/, '')
  const [id, name] = form!.creator ?? [`${prefix}CreateUid`, `${prefix}CreateUname`]
  Object.assign(record, { [id]: store.get('userID'), [name]: store.get('username') })
}

const useCompany = (form: FormDefinition, record: Row) =>
  once(async () => {
    const company = Object.entries(companyOf(form))
    if (!company.length) return
    const user: Row | undefined = (await getUserInfoById({ uId: store.get('userID') }))?.data
    if (user) for (const [source, key] of company) record[key] = user[source]
  })

/** The workflow template, which the record names. */
function useTemplate(templatecode: string | undefined, record: Row) {
  const template = ref<filetemplate>()

  function enterTemplate() {
    if (!template.value) return
    const { tId, tCode, tName } = template.value
    Object.assign(record, { tId, tCode, fileTitle: tName })
  }

  const askTemplate = once(async () => {
    const found = (await must(getTemplatebyfileid({ templatecode })))?.filetemplate
    if (!found) throw new Refusal('没有找到流程模板，暂时不能提交')
    template.value = found
    enterTemplate()
    return found
  })
  return { template, enterTemplate, askTemplate }
}

export function useForm(family: Family, screen: Screen, change: boolean) {
  const form = family.form!
  const shownFields = (change && form.edit?.fields) || form.fields
  const fields = flat(shownFields)
  const { query } = screen
  const draft = query.draft || newDraft()
  const half = unpack<Row>(query.pars)
  const entries = useEntries(fields, reactive(half ?? newRecord(form, fields)), form.initial)
  const { record, take } = entries
  const env = useEnv(dictionariesOf.form(family), query)
  const { template, enterTemplate, askTemplate } = useTemplate(family.code, record)
  /** A stored record keeps its company. */
  const askCompany = change ? async () => {} : useCompany(form, record)

  if (!change) enterCreator(family, record)
  for (const field of fields) {
    const row = 'taken' in field && field.screen ? unpack<Row>(query[pickedKey(field)]) : undefined
    if (row) take(field as ChosenField, row)
  }

  let opened = enteredIn(fields, record)
  /** Whether leaving would lose something. */
  const touched = () => enteredIn(fields, record) !== opened

  /** Whether the fields hold what the record holds; until then nothing can be typed that an answer would replace. */
  const loaded = ref(!change || !!half)
  const problem = ref('')

  /** The stored record wins over what a new one would begin with; the template stays the current one. */
  async function readStored() {
    problem.value = ''
    try {
      const stored = await must<Row | null>(form.edit!.load({ [family.key]: query.entityID }))
      // Saved without its id, the change would become a new record.
      if (!stored) throw new Refusal('没有找到要修改的记录')
      Object.assign(record, stored)
    } catch (error) {
      problem.value = problemOf(error)
      throw error
    }
    for (const field of fields)
      if (field.kind === 'day') record[field.field] = String(record[field.field] ?? '').slice(0, 10)
    form.edit!.afterLoad?.(record)
    enterTemplate()
    opened = enteredIn(fields, record)
    loaded.value = true
  }

  askTemplate().catch(report)
  askCompany().catch(report)
  if (!loaded.value) readStored().catch(report)

  provideForm({ ...entries, env, screen, draft })
  const filing = useFiling(family, screen, { record, draft, ready: askCompany, template: askTemplate })
  return { ...entries, ...filing, fields: shownFields, template, loaded, problem, retry: readStored, touched }
}
