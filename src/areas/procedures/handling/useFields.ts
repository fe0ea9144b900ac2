import { reactive } from 'vue'
import { useScreen } from '@/navigation'
import { flat, type Field, type Row } from '@/records'
import { useEnv } from '@/records/env'
import { newDraft } from '@/records/form/drafts'
import { provideForm, useEntries } from '@/records/form/entries'
import { blank } from '@/records/form/rules'

/** Lets a `FieldList` below the component fill a record that no form screen holds. */
export function useFields(shown: Field[], begun?: Row, config?: string[]) {
  const screen = useScreen()
  const fields = flat(shown)
  const record = reactive({ ...blank(fields), ...begun })
  const env = Object.assign(useEnv([], screen.query, config), { whole: record })
  const entries = useEntries(fields, record, env)
  provideForm({ ...entries, env, screen, draft: newDraft(screen) })
  return entries
}
