import { reactive, ref } from 'vue'
import { unpack, type Screen } from '@/navigation'
import { store } from '@/phone/store'
import { getTemplatebyfileid, type filetemplate } from '@/server/api/flow'
import { getUserInfoById } from '@/server/api/organisation'
import { Refusal, report } from '@/server/errors'
import { must } from '@/server/request'
import { newDraft } from './drafts'
import { provideForm, useEntries } from './entries'
import { dictionariesOf, useEnv } from './env'
import { useFiling } from './filing'
import { flat, type ChosenField } from './input'
import { once } from './once'
import { blank, enteredIn } from './rules'
import type { Family, Row } from './types'

/** The query key under which a picker screen hands its row back. */
export const pickedKey = (field: ChosenField) => ({ project: 'pro', contract: 'con' })[field.kind as string] ?? field.screen ?? ''

export function useForm(family: Family, screen: Screen, change: boolean) {
  const form = family.form!
  const shownFields = (change && form.edit?.fields) || form.fields
  const fields = flat(shownFields)
  const { query } = screen
  const draft = query.draft || newDraft()
  const half = unpack<Row>(query.pars)
  const company = form.company ?? { cName: 'cName', cId: 'cId', cCreditCode: 'cCreditCode' }
  const named = ['tId', 'tCode', 'fileTitle', ...Object.values(company)]
  const fresh = (): Row => ({ ...Object.fromEntries(named.map((key) => [key, ''])), ...blank(fields), ...structuredClone(form.initial) })
  const entries = useEntries(fields, reactive(half ?? fresh()), form.initial)
  const { record, take } = entries
  const env = useEnv(dictionariesOf.form(family), query)

  const template = ref<filetemplate>()
  const takeTemplate = ({ tId, tCode, tName }: filetemplate) => Object.assign(record, { tId, tCode, fileTitle: tName })

  const askTemplate = once(async () => {
    const found = (await must(getTemplatebyfileid({ templatecode: family.code })))?.filetemplate
    if (!found) throw new Refusal('没有找到流程模板，暂时不能提交')
    takeTemplate(found)
    return (template.value = found)
  })

  const askCompany = once(async () => {
    if (change || !Object.keys(company).length) return
    const user: Row | undefined = (await getUserInfoById({ uId: store.get('userID') }))?.data
    if (user) for (const [source, key] of Object.entries(company)) record[key] = user[source]
  })

  /** Whether the fields hold what the record holds; until then nothing can be typed that an answer would replace. */
  const loaded = ref(!change || !!half)
  const problem = ref('')

  /** The stored record wins over what a new one would begin with; the template stays the current one. */
  async function readStored() {
    problem.value = ''
    const stored = await must<Row>(form.edit!.load({ [family.key]: query.entityID })).catch((error) => {
      problem.value = error instanceof Refusal ? error.message : '加载失败'
      throw error
    })
    Object.assign(record, stored)
    for (const field of fields) if (field.kind === 'day') record[field.field] = String(record[field.field] ?? '').slice(0, 10)
    form.edit!.afterLoad?.(record)
    if (template.value) takeTemplate(template.value)
    opened = enteredIn(fields, record)
    loaded.value = true
  }

  if (!change) {
    const prefix = family.key.replace(/Id$/, '')
    const [id, name] = form.creator ?? [`${prefix}CreateUid`, `${prefix}CreateUname`]
    Object.assign(record, { [id]: store.get('userID'), [name]: store.get('username') })
  }
  for (const field of fields) {
    const row = 'taken' in field && field.screen ? unpack<Row>(query[pickedKey(field)]) : undefined
    if (row) take(field as ChosenField, row)
  }

  let opened = enteredIn(fields, record)
  /** Whether leaving would lose something. */
  const touched = () => enteredIn(fields, record) !== opened

  askTemplate().catch(report)
  askCompany().catch(report)
  if (!loaded.value) readStored().catch(report)

  provideForm({ ...entries, env, screen, draft })
  const filing = useFiling(family, screen, { record, draft, ready: askCompany, template: askTemplate })
  return { ...entries, ...filing, fields: shownFields, template, loaded, problem, retry: readStored, touched }
}
