import { reactive, ref } from 'vue'
import { unpack, type Screen } from '@/navigation'
import { store } from '@/phone/store'
import { getTemplatebyfileid, type filetemplate } from '@/server/api/flow'
import { getUserInfoById } from '@/server/api/organisation'
import { problemOf, Refusal, report } from '@/server/errors'
import { once } from '@/server/once'
import { draftOf, newDraft } from './drafts'
import { provideForm, useEntries } from './entries'
import { dictionariesOf, useEnv } from '../env'
import { useFiling } from './filing'
import type { ChosenField, SingleField } from './field'
import { flat } from './input'
import { blank, enteredIn } from './rules'
import type { FormDefinition } from './definition'
import type { Family, Row } from '../types'

/** The query key under which a picker screen hands its row back. */
export const pickedKey = (field: ChosenField) =>
  ({ project: 'pro', contract: 'con' })[field.kind as string] ?? field.screen ?? ''

const companyOf = ({ company, withoutFlow }: FormDefinition) =>
  company ?? (withoutFlow ? {} : { cName: 'cName', cId: 'cId', cCreditCode: 'cCreditCode' })

const fromTemplate = ({ template, withoutFlow }: FormDefinition): Record<string, keyof filetemplate> =>
  withoutFlow ? {} : (template?.taken ?? { tId: 'tId', tCode: 'tCode', fileTitle: 'tName' })

const emptyTexts = (keys: string[]): Row => Object.fromEntries(keys.map((key) => [key, '']))

/** What a record holds of choices that aren't made, or are cleared again. */
const unchosen = ({ emptyChoices }: FormDefinition, fields: SingleField[]) =>
  emptyTexts(fields.flatMap((field) => (emptyChoices && 'taken' in field ? Object.keys(field.taken) : [])))

export function newRecord(form: FormDefinition, fields: SingleField[]): Row {
  const filledIn = [...Object.keys(fromTemplate(form)), ...Object.values(companyOf(form))]
  return { ...emptyTexts(filledIn), ...unchosen(form, fields), ...blank(fields), ...structuredClone(form.initial) }
}

function enterCreator({ key, form }: Family, record: Row) {
  if (form!.creator === false) return
  const prefix = key.replace(/Id$/, '')
  const [id, name] = form!.creator ?? [`${prefix}CreateUid`, `${prefix}CreateUname`]
  Object.assign(record, { [id]: store.get('userID'), [name]: store.get('username') })
}

const useCompany = (form: FormDefinition, record: Row) =>
  once(async () => {
    const company = Object.entries(companyOf(form))
    if (!company.length) return
    const user: Row | undefined = await getUserInfoById({ uId: store.get('userID') })
    if (user) for (const [source, key] of company) record[key] = user[source]
  })

/** The workflow template, which the record names. */
function useTemplate({ code, form }: Family, record: Row, draft: string, query: Screen['query']) {
  const template = ref<filetemplate>()

  function enterTemplate() {
    if (!template.value) return
    for (const [key, source] of Object.entries(fromTemplate(form!))) record[key] = template.value[source]
  }

  const askTemplate = once(async () => {
    const question = { templatecode: code, ...form!.template?.request?.(query) }
    const found = (await getTemplatebyfileid(question))?.filetemplate
    if (!found?.tId) throw new Refusal('没有找到流程模板，暂时不能提交')
    template.value = draftOf(draft).template = found
    enterTemplate()
    return found
  })
  return { template, enterTemplate, askTemplate }
}

/** The stored record wins over what a new one would begin with. */
async function readStored({ form, key }: Family, fields: SingleField[], record: Row, query: Screen['query']) {
  const { load, read } = form!.edit!
  const stored = await (read ? read(query) : load!({ [key]: query.entityID }))
  // Saved without its id, the change would become a new record.
  if (!stored || !(read ? Object.keys(stored).length : stored[key])) throw new Refusal('没有找到要修改的记录')
  Object.assign(record, stored)
  for (const field of fields) {
    if (field.kind === 'rows') record[field.field] ??= []
    if (field.kind === 'day' && !field.stored) record[field.field] = String(record[field.field] ?? '').slice(0, 10)
  }
}

export function useForm(family: Family, screen: Screen, change: boolean) {
  const form = family.form!
  const shownFields = (change && form.edit?.fields) || form.fields
  const fields = flat(shownFields)
  const draft = screen.query.draft || newDraft(screen)
  /** A copy that a picker hands back goes on with the query that the form began with. */
  const { query } = draftOf(draft).first ?? screen
  const half = unpack<Row>(screen.query.pars)
  const record = reactive(half ?? newRecord(form, fields))
  const env = Object.assign(useEnv(dictionariesOf.form(family), query), { whole: record })
  const entries = useEntries(fields, record, env, { ...unchosen(form, fields), ...form.initial })
  const { template, enterTemplate, askTemplate } = useTemplate(family, record, draft, query)
  /** A stored record keeps its company. */
  const askCompany = change && !form.edit!.company ? async () => {} : useCompany(form, record)
  const prepare = once(async () => form.prepare?.(record))
  const ready = () => Promise.all([askCompany(), prepare()])

  if (!change) enterCreator(family, record)
  for (const field of fields) {
    const row = 'taken' in field && field.screen ? unpack<Row>(screen.query[pickedKey(field)]) : undefined
    if (row) entries.take(field as ChosenField, row)
  }

  let opened = enteredIn(fields, record)
  /** Whether leaving would lose something. */
  const touched = () => enteredIn(fields, record) !== opened

  /** Whether the fields hold what the record holds; until then nothing can be typed that an answer would replace. */
  const loaded = ref(!!half || (!change && !form.start))
  const problem = ref('')

  async function begin() {
    problem.value = ''
    try {
      if (change) await readStored(family, fields, record, query)
      else Object.assign(record, await form.start!(query))
    } catch (error) {
      problem.value = problemOf(error)
      return
    }
    // The template stays the current one.
    enterTemplate()
    ready().catch(report)
    opened = enteredIn(fields, record)
    loaded.value = true
  }

  if (!form.withoutFlow) askTemplate().catch(report)
  ;(loaded.value ? ready() : begin()).catch(report)

  provideForm({ ...entries, env, screen, draft })
  const filing = useFiling(family, screen, { record, draft, ready, template: askTemplate })
  return { ...entries, ...filing, fields: shownFields, env, template, loaded, problem, retry: begin, touched }
}
