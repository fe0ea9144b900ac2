import { reactive } from 'vue'
import { useScreen } from '@/navigation'
import { useEnv, type AskedEnv } from '../env'
import type { Row } from '../types'
import { newDraft } from './drafts'
import { provideForm, useEntries, type Entries } from './entries'
import type { Field } from './field'
import { flat } from './input'
import { blank } from './rules'

/** Lets a `FieldList` inside the calling component edit `entries`, outside a form screen. */
export function provideEntries(entries: Entries, env: AskedEnv): Entries {
  const screen = useScreen()
  provideForm({ ...entries, env: { ...env, whole: entries.record }, screen, draft: newDraft(screen) })
  return entries
}

/** Lets a `FieldList` edit an existing record, such as the one that details show. */
export function useFieldsOn(record: Row, fields: Field[], env: AskedEnv): Entries {
  const whole = reactive(record)
  return provideEntries(useEntries(flat(fields), whole, { ...env, whole }), env)
}

/** Lets a `FieldList` edit a new record, which starts with the fields' defaults and `begun`. */
export function useFields(fields: Field[], begun?: Row, config?: string[]) {
  const env = useEnv([], useScreen().query, config)
  return { ...useFieldsOn({ ...blank(flat(fields)), ...begun }, fields, env), env }
}
