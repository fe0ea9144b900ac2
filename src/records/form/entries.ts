import { inject, provide, shallowReactive, shallowRef, type InjectionKey, type ShallowRef } from 'vue'
import type { Screen } from '@/navigation'
import { report } from '@/server/errors'
import type { AskedEnv } from '../env'
import type { Action, FormEnv } from './definition'
import type { ChosenField, SingleField } from './field'
import { blank, faultOf, isEntry, keyOf } from './rules'
import type { Row } from '../types'

/** A record that is being filled in, and what is wrong with it. */
export interface Entries {
  record: Row
  /** Messages by the key of their field. */
  errors: Record<string, string>
  /** The first field that the last check found wrong; it comes to the front. */
  fault: ShallowRef<{ field: SingleField } | undefined>
  /** `given` is what the field's `after` is told, where that isn't the value. */
  enter(key: string, value: unknown, given?: unknown): void
  /** Copies a chosen row's values; another project clears what belonged to the former one. */
  take(field: ChosenField, row: Row): void
  /** Every broken rule shows at its field; the first one is given back. */
  check(action?: Action): SingleField | undefined
  /** Begins anew. */
  clear(): void
}

export function useEntries(fields: SingleField[], record: Row, env: FormEnv, initial: Row = {}): Entries {
  const errors = shallowReactive<Record<string, string>>({})
  const fault: Entries['fault'] = shallowRef()

  /** As a new record has it. */
  function empty(key: string) {
    if (key in initial) record[key] = initial[key]
    else delete record[key]
  }

  function leaveProject(field: ChosenField, pId: unknown) {
    const id = Object.keys(field.taken).find((key) => field.taken[key] === 'pId')
    if (!id || record[id] === pId) return
    for (const other of fields) if ('project' in other && other.project) Object.keys(other.taken).forEach(empty)
  }

  function entered(field: SingleField | undefined, given: unknown) {
    if (field && isEntry(field)) Promise.resolve(field.after?.(record, given, env)).catch(report)
  }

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
