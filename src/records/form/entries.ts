import { inject, provide, shallowReactive, shallowRef, type InjectionKey, type ShallowRef } from 'vue'
import type { Screen } from '@/navigation'
import { report } from '@/server/errors'
import type { AskedEnv } from '../env'
import type { Action, FormEnv } from './definition'
import type { ChosenField, SingleField } from './field'
import { blank, faultOf, isEntry, keyOf } from './rules'
import type { Row } from '../types'

/** A record that is being filled in, with its validation errors. */
export interface Entries {
  record: Row
  /** Messages by the key of their field. */
  errors: Record<string, string>
  /** The first field that failed the last check, or the one that a picker screen has filled. Its tab is shown. */
  fault: ShallowRef<{ field: SingleField } | undefined>
  /** Sets a value and runs the field's `after`, which gets `given` (by default the value). */
  enter(key: string, value: unknown, given?: unknown): void
  /** Copies a chosen row's values. Choosing another project also clears the choices that depend on the project. */
  take(field: ChosenField, row: Row): void
  /** Validates all fields, shows each error at its field, and returns the first invalid field. */
  check(action?: Action): SingleField | undefined
  /** Resets the record to its fields' defaults and removes all errors. */
  clear(): void
}

export function useEntries(fields: SingleField[], record: Row, env: FormEnv, initial: Row = {}): Entries {
  const errors = shallowReactive<Record<string, string>>({})
  const fault: Entries['fault'] = shallowRef()

  /** Resets a member to what it is in a new record. */
  function empty(key: string) {
    if (key in initial) record[key] = initial[key]
    else delete record[key]
  }

  function leaveProject(field: ChosenField, pId: unknown) {
    const id = Object.keys(field.taken).find((key) => field.taken[key] === 'pId')
    if (!id || record[id] === pId) return
    for (const other of fields) if ('project' in other && other.project) Object.keys(other.taken).forEach(empty)
  }

  /** Runs a field's `after`. The members that it fills lose their messages too. */
  async function followUp(field: SingleField | undefined, given: unknown) {
    if (!field || !isEntry(field) || !field.after) return
    const before = { ...record }
    await field.after(record, given, env)
    for (const key of Object.keys(errors)) if (record[key] !== before[key]) delete errors[key]
  }
  const entered = (field: SingleField | undefined, given: unknown) => void followUp(field, given).catch(report)

  function clear() {
    for (const part of [record, errors]) for (const key of Object.keys(part)) delete part[key]
    Object.assign(record, blank(fields))
  }

  return {
    record,
    errors,
    fault,
    clear,
    enter(key, value, given = value) {
      const field = fields.find((field) => keyOf(field) === key && (field.show?.(record, env) ?? true))
      record[key] = value
      delete errors[key]
      entered(field, given)
    },
    take(field, row) {
      if (field.kind === 'project') leaveProject(field, row.pId)
      if (field.wholeRow) {
        clear()
        Object.assign(record, row)
      }
      for (const [key, source] of Object.entries(field.taken)) record[key] = row[source]
      delete errors[keyOf(field)]
      entered(field, row)
    },
    check(action) {
      for (const key of Object.keys(errors)) delete errors[key]
      const wrong = fields.filter((field) => faultOf(field, record, env, action))
      for (const field of wrong) errors[keyOf(field)] ??= faultOf(field, record, env, action)
      fault.value = wrong[0] && { field: wrong[0] }
      return wrong[0]
    },
  }
}

/** What the fields of a form share. */
interface FormState extends Entries {
  env: AskedEnv & FormEnv
  screen: Screen
  draft: string
}

const formKey: InjectionKey<FormState> = Symbol('form')
export const useFormState = () => inject(formKey)!
export const provideForm = (state: FormState) => provide(formKey, state)
