import { reactive } from 'vue'
import { useScreen } from '@/navigation'
import { useEnv, type AskedEnv } from '../env'
import type { Row } from '../types'
import { newDraft } from './drafts'
import { provideForm, useEntries, type Entries } from './entries'
import type { Field } from './field'
import { flat } from './input'
import { blank } from './rules'

/** Lets a `FieldList` below the component fill a record that no form screen holds. */
export function provideEntries(entries: Entries, env: AskedEnv): Entries {
  const screen = useScreen()
  provideForm({ ...entries, env: { ...env, whole: entries.record }, screen, draft: newDraft(screen) })
  return entries
}

/** The same for a record that is there already, such as that of a details body. */
export function useFieldsOn(record: Row, fields: Field[], env: AskedEnv): Entries {
  const whole = reactive(record)
  return provideEntries(useEntries(flat(fields), whole, { ...env, whole }), env)
}

/** The same for a new record. */
export function useFields(fields: Field[], begun?: Row, config?: string[]) {
  const env = useEnv([], useScreen().query, config)
  return { ...useFieldsOn({ ...blank(flat(fields)), ...begun }, fields, env), env }
}
