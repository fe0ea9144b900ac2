import { inject, provide, shallowReactive, shallowRef, type InjectionKey, type ShallowRef } from 'vue'
import type { Screen } from '@/navigation'
import type { AskedEnv } from '../env'
import type { ChosenField, SingleField } from './input'
import { faultOf, keyOf } from './rules'
import type { Row } from '../types'

/** A record that is being filled in, and what is wrong with it. */
export interface Entries {
  record: Row
  /** Messages by the key of their field. */
  errors: Record<string, string>
  /** The first field that the last check found wrong; it comes to the front. */
  fault: ShallowRef<{ field: SingleField } | undefined>
  enter(key: string, value: unknown): void
  /** Copies a chosen row's values; another project clears what belonged to the former one. */
  take(field: ChosenField, row: Row): void
  /** Every broken rule shows at its field; the first one is given back. */
  check(): SingleField | undefined
}

export function useEntries(fields: SingleField[], record: Row, initial: Row = {}): Entries {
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

  return {
    record,
    errors,
    fault,
    enter(key, value) {
      record[key] = value
      delete errors[key]
    },
    take(field, row) {
      if (field.kind === 'project') leaveProject(field, row.pId)
      for (const [key, source] of Object.entries(field.taken)) record[key] = row[source]
      delete errors[keyOf(field)]
    },
    check() {
      for (const key of Object.keys(errors)) delete errors[key]
      const wrong = fields.filter((field) => faultOf(field, record))
      for (const field of wrong) errors[keyOf(field)] ??= faultOf(field, record)
      fault.value = wrong[0] && { field: wrong[0] }
      return wrong[0]
    },
  }
}

/** What the fields of a form share. */
export interface FormState extends Entries {
  env: AskedEnv
  screen: Screen
  draft: string
}

const formKey: InjectionKey<FormState> = Symbol('form')
export const useFormState = () => inject(formKey)!
export const provideForm = (state: FormState) => provide(formKey, state)
