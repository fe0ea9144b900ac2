import { reactive } from 'vue'
import { unpack, useScreen } from '@/navigation'
import { useEnv, type AskedEnv } from '../env'
import type { Row } from '../types'
import { membersOf } from './changes'
import { draftOf, newDraft, noteCopy } from './drafts'
import { provideForm, useEntries, type Entries } from './entries'
import type { Field } from './field'
import { flat } from './input'
import { blank, enteredIn } from './rules'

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

/**
 * A record to fill in outside a form screen, which starts with the fields' defaults and `begun`. The component with its
 * `FieldList` provides it with `provideForm`. With `keepWhileHidden` it comes back after the system has ended the app;
 * where a screen has several, each needs a `name`.
 */
export function useFields(
  fields: Field[],
  begun?: Row,
  { name = '', config }: { name?: string; config?: string[] } = {},
) {
  const screen = useScreen()
  const { [`pars${name}`]: left, [`draft${name}`]: given } = screen.query
  for (const part of ['pars', 'draft']) delete screen.query[part + name]
  const single = flat(fields)
  const start = { ...blank(single), ...begun }
  const record: Row = reactive(unpack<Row>(left) ?? { ...start, _settled: enteredIn(single, start) })
  const env = { ...useEnv([], screen.query, config), whole: record }
  const draft = newDraft(screen, given)
  const shared = draftOf(draft)
  noteCopy(shared, record, screen)

  /** The record is another one from now on, and nothing has become of it yet. */
  function beginAnew() {
    const { press, first, files } = shared
    for (const member of Object.keys(shared) as (keyof typeof shared)[]) delete shared[member]
    Object.assign(shared, { press, first, files })
    // What the server has filled in, its id among it, belongs to the one before.
    const filledIn = single.flatMap(membersOf)
    for (const member of Object.keys(record)) {
      if (member.startsWith('_') || filledIn.includes(member)) continue
      if (member in start) record[member] = start[member]
      else delete record[member]
    }
  }
  return {
    ...useEntries(single, record, env),
    env,
    screen,
    draft,
    shared,
    beginAnew,
    restored: !!given,
    touched: () => enteredIn(single, record) !== record._settled,
    /** What the record, or a `state` of it, holds now is no longer lost with it. */
    settle: (state = record) => (record._settled = enteredIn(single, state)),
  }
}
