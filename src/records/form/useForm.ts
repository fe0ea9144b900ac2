import { reactive, ref } from 'vue'
import { unpack, type Screen } from '@/navigation'
import { store } from '@/phone/store'
import { getTemplatebyfileid, type filetemplate } from '@/server/api/flow'
import { currentUser } from '@/server/api/organisation'
import { lookup } from '@/server/asked'
import { copyOf } from '@/server/entered'
import { problemOf, Refusal } from '@/server/errors'
import { waitForLookups } from '@/server/lookups'
import { retryFailed } from '@/ui/missing'
import { copiesOf, draftOf, fateOf, newDraft, noteCopy, type Press } from './drafts'
import { provideForm, useEntries, type Entries } from './entries'
import { dictionariesOf, useEnv } from '../env'
import { stateMember } from '../family'
import { useFiling } from './filing'
import type { ChosenField, SingleField } from './field'
import { flat } from './input'
import { blank, creatorOf, enteredIn } from './rules'
import { allowChange, inForm, readBack } from './stored'
import type { Action, FormDefinition } from './definition'
import type { Family, Row } from '../types'

/** The query key under which a picker screen hands its row back. */
export const pickedKey = (field: ChosenField) =>
  ({ project: 'pro', contract: 'con' })[field.kind as string] ?? field.screen ?? ''

const companyOf = ({ company, withoutFlow }: FormDefinition) =>
  company ?? (withoutFlow ? {} : { cName: 'cName', cId: 'cId', cCreditCode: 'cCreditCode' })

const fromTemplate = ({ template, withoutFlow }: FormDefinition): Record<string, keyof filetemplate> =>
  withoutFlow ? {} : (template?.taken ?? { tId: 'tId', tCode: 'tCode', fileTitle: 'tName' })

const emptyTexts = (keys: string[]): Row => Object.fromEntries(keys.map((key) => [key, '']))

/** With `emptyChoices`, '' for every member that a picker fills. */
const unchosen = ({ emptyChoices }: FormDefinition, fields: SingleField[]) =>
  emptyTexts(fields.flatMap((field) => (emptyChoices && 'taken' in field ? Object.keys(field.taken) : [])))

export function newRecord(form: FormDefinition, fields: SingleField[]): Row {
  const filledIn = [...Object.keys(fromTemplate(form)), ...Object.values(companyOf(form))]
  return { ...emptyTexts(filledIn), ...unchosen(form, fields), ...blank(fields), ...structuredClone(form.initial) }
}

function enterCreator(family: Family, record: Row) {
  const [id, name] = creatorOf(family)
  if (id && name) Object.assign(record, { [id]: store.get('userID'), [name]: store.get('username') })
}

/** The current user's company, under the record's field names. */
async function readCompany(form: FormDefinition): Promise<Row> {
  const user: Row = await currentUser()
  return Object.fromEntries(Object.entries(companyOf(form)).map(([source, key]) => [key, user[source]]))
}

/** Loads the workflow template, and copies its id, code and name into the record. */
function useTemplate({ code, form }: Family, record: Row, draft: string, query: Screen['query']) {
  const template = ref<filetemplate>()

  function enterTemplate() {
    if (!template.value) return
    for (const [key, source] of Object.entries(fromTemplate(form!))) record[key] = template.value[source]
  }

  const askTemplate = lookup(async () => {
    const question = { templatecode: code, ...form!.template?.request?.(query) }
    const found = (await getTemplatebyfileid(question))?.filetemplate
    if (!found?.tId) throw new Refusal('没有找到流程模板，暂时不能提交')
    template.value = draftOf(draft).template = found
    enterTemplate()
    return found
  })
  return { template, enterTemplate, askTemplate }
}

/** Loads the record to change. */
async function readStored({ form, key }: Family, query: Screen['query']): Promise<Row> {
  const { load, read } = form!.edit!
  const stored = await (read ? read(query) : load!({ [key]: query.entityID }))
  // Saved without its id, the change would become a new record.
  if (!stored || !(read ? Object.keys(stored).length : stored[key])) throw new Refusal('没有找到要修改的记录')
  return stored
}

/** Takes over the row that a picker screen has handed to this copy of the form. */
function takePicked(fields: SingleField[], entries: Entries, { query }: Screen) {
  for (const field of fields) {
    const row = 'taken' in field && field.screen ? unpack<Row>(query[pickedKey(field)]) : undefined
    if (!row) continue
    entries.take(field as ChosenField, row)
    entries.fault.value = { field }
  }
}

export function useForm(family: Family, screen: Screen, change: boolean) {
  const form = family.form!
  const shownFields = (change && form.edit?.fields) || form.fields
  const fields = flat(shownFields)
  const { draft: given } = screen.query
  /** The system had ended the app, and the form is opened again with what was entered. */
  const restored = !!given && !draftOf(given).first
  const draft = given && !restored ? given : newDraft(screen, given)
  const shared = draftOf(draft)
  /** A copy of the form that a picker opened uses the first copy's query. */
  const { query } = shared.first ?? screen
  /** The copy below may have taken over what the server holds since it was handed to the picker. */
  const below = [...copiesOf(shared)].at(-1)
  const half = below ? (JSON.parse(JSON.stringify(below)) as Row) : unpack<Row>(screen.query.pars)
  const record = reactive(half ?? newRecord(form, fields))
  noteCopy(shared, record, screen)
  const env = Object.assign(useEnv(dictionariesOf.form(family), query), { whole: record })
  const entries = useEntries(fields, record, env, { ...unchosen(form, fields), ...form.initial })
  const { template, enterTemplate, askTemplate } = useTemplate(family, record, draft, query)
  /** A stored record keeps its company, unless `edit.company` is set. */
  const takesCompany = (!change || form.edit!.company) && Object.keys(companyOf(form)).length > 0
  const asks: FormDefinition['prepare'] = {
    ...(takesCompany && { 所属单位: () => readCompany(form) }),
    ...form.prepare,
  }
  const filling = Object.fromEntries(
    Object.entries(asks).map(([name, ask]) => [name, lookup(async () => fillIn(await ask(record, query)))]),
  )
  /** The lookups that supply values for the record, by the name shown if one fails. */
  const needed = form.withoutFlow ? filling : { ...filling, 流程模板: askTemplate }
  const askFilling = () => Object.values(filling).forEach(({ again }) => again())

  /** A draft may be saved without its template if the user agrees, but a submission can't be sent without it. */
  async function ready(action: Action, { goOn }: Press) {
    if (action === 'submit') await askTemplate()
    await waitForLookups(needed, () => {
      goOn()
      return `记录将缺少这些信息，仍要${action === 'save' ? '保存' : '提交'}吗？`
    })
  }

  // No answer has shown yet what the server has made of it.
  if (fateOf(shared)) void readBack(family, shared)
  if (!change) enterCreator(family, record)
  if (!restored) takePicked(fields, entries, screen)

  let opened = enteredIn(fields, record)
  /** Whether leaving would lose input. */
  const touched = () => restored || enteredIn(fields, record) !== opened

  /** Merges a lookup's values into the record, without making the form count as touched. */
  function fillIn(values?: Row) {
    const untouched = !touched()
    Object.assign(record, values)
    if (untouched) opened = enteredIn(fields, record)
  }

  /** A copy that comes from a picker or after a restart has its record. What was typed into it stays readable. */
  const readsFirst = !half && (change || !!form.start)
  /** The fields are hidden until the record has loaded, so that the response can't overwrite what the user types. */
  const loaded = ref(!readsFirst)
  const problem = ref('')

  async function begin() {
    problem.value = ''
    try {
      if (change) {
        const stored = await readStored(family, query)
        allowChange(family, stored, screen)
        const now = inForm(fields, stored)
        shared.read = copyOf(now)
        // The stored values override the defaults of a new record, whose flow state is never that of this one.
        delete record[stateMember(family)]
        Object.assign(record, now)
      } else Object.assign(record, await form.start!(query))
    } catch (error) {
      problem.value = problemOf(error)
      return
    }
    // The current template replaces the one that the stored record names.
    enterTemplate()
    askFilling()
    opened = enteredIn(fields, record)
    loaded.value = true
  }

  if (!form.withoutFlow) void askTemplate.again()
  if (loaded.value) askFilling()
  else void begin()

  provideForm({ ...entries, env, screen, draft })
  const filing = useFiling(family, screen, { record, token: draft, ready, template: askTemplate })
  const besides = { ...needed, ...env.lookups }
  /** If the record failed to load, the lookups have probably failed too. */
  function retry() {
    retryFailed(besides)
    return begin()
  }
  return {
    ...entries,
    ...filing,
    shared,
    restored,
    besides,
    fields: shownFields,
    env,
    template,
    loaded,
    problem,
    retry,
    touched,
  }
}
