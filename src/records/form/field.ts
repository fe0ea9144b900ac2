import type { Component } from 'vue'
import type { Api } from '@/server/request'
import type { Choice, contractCards } from '@/workflow/pickers/choices'
import type { ProjectPickerOptions } from '@/workflow/pickers/projectRequest'
import type { NodeFields } from '@/workflow/pickers/tree'
import type { Action, FormEnv } from './definition'
import type { Cell, Format, Row, RowAction, Source } from '../types'

type Condition = (record: Row, env: FormEnv) => boolean

/** What is offered; it may depend on the half-filled record. */
export type Offer = Choice | ((record: Row, env: Pick<FormEnv, 'whole'>) => Choice)

interface Common {
  label: string
  /** Message of the rule that asks for a value. */
  required?: string
  /** The star, where it doesn't follow from the rule. */
  mark?: boolean
  placeholder?: string
  show?: Condition
  /** Further rules, each with its message; the first that fails is shown. */
  rules?: { test: (value: any, record: Row, env: FormEnv) => boolean; message: string }[]
  /** The member that the rules look at, where it isn't the one shown. */
  checks?: string
  /** The rules hold for this button alone. */
  checkedOn?: Action
  /** Runs when the person has entered something; `given` is the value, the chosen row or node, or the added line (null: one was deleted). */
  after?: (record: Row, given: any, env: FormEnv) => unknown
}

/** Takes values of the chosen row into the record: record field -> row field. */
export type Taken = Record<string, string>

interface Typed extends Common {
  field: string
  /** The value of a new record; default ''. Undefined leaves the member out until it is typed. */
  initial?: unknown
}

interface Chosen extends Common {
  taken: Taken
  /** The record field that names the choice on the form. */
  caption: string
  button?: string
  /** File name of the picker screen; without it the choice opens in a popup. */
  screen?: string
  /** The record's field with the project that the choice belongs to; choosing another project clears the choice. */
  project?: string
  /** Its screen opens before a project is chosen too, and has nothing to offer then. */
  early?: boolean
  /** The chosen row with all its members takes the place of the line that is being entered. */
  wholeRow?: boolean
  /** What the server doesn't know may be typed as the caption; the other members are empty then. */
  typable?: boolean
}

type Each<Kind extends string> = Kind extends string ? Typed & { kind: Kind } : never

export type Option = { value: string | number | boolean; title: string }

export type Field =
  | Each<'area' | 'html'>
  | (Typed & { kind: 'readonly'; format?: Format })
  | (Typed & {
      kind: 'day'
      /** How a chosen "2024-03-05" is stored, when not as it is. */
      stored?: (day: string) => string
      /** How the stored value reads, when not as its day. */
      reads?: (stored: string) => string
    })
  | (Typed & {
      kind: 'ticks'
      options?: Option[]
      dictionary?: string
      /** The field holds the ticked values joined with ","; this member holds them as a list. */
      list?: string
    })
  | (Typed & {
      kind: 'month'
      /** How a chosen "2024-03" is stored, when not as it is. */
      stored?: (month: string) => string
    })
  | (Typed & {
      kind: 'text'
      /** The keyboard for digits alone. */
      inputmode?: 'tel' | 'numeric'
    })
  | (Typed & {
      kind: 'number'
      /** Typed in 万元, stored in yuan. */
      wan?: boolean
      /** Anything but a number is refused with the message of `required`. */
      strict?: boolean
      /** Sent as a number, 0 while it is empty; anything but a number is refused. Not for a line's dialog. */
      asNumber?: boolean
    })
  | (Typed & { kind: 'year'; years: [from: number, to: number] })
  | (Typed & { kind: 'switch' })
  | (Typed & {
      kind: 'choice'
      options: Option[]
      /** Another answer may be typed. */
      typable?: boolean
    })
  | (Typed & {
      kind: 'dictionary'
      dictionary: string
      levels?: string[]
      /** Offers the `levels` without the top. */
      onlyLevels?: boolean
      /** Offers only the children of this value. */
      of?: string
    })
  | (Typed & {
      kind: 'tree'
      load: Api
      /** What the nodes are asked for with. */
      request?: Row
      /** What a node's children are asked for with, where the tree comes level by level; it needs `named` then. */
      below?: (node: Row) => Row
      node: NodeFields
      button?: string
      /** The record field that keeps the chosen node's name. */
      named?: string
    })
  | (Chosen & { kind: 'project'; picker?: ProjectPickerOptions })
  | (Chosen & { kind: 'company'; picker?: 'paged' })
  | (Chosen & {
      kind: 'user'
      /** 'any': users of every state, ten at a time. */
      picker?: 'any' | Choice
    })
  | (Chosen & { kind: 'contract'; card?: keyof typeof contractCards })
  | (Chosen & { kind: 'section' })
  | (Chosen & { kind: 'record'; choice: Offer })
  | (Common & { kind: 'files'; relation: string; ids: string; button?: string })
  | (Common & {
      kind: 'rows'
      field: string
      /** What a line's own dialog asks for. */
      fields: Field[]
      /** How a line reads on its card. */
      lines: Cell[]
      cardTitle?: Source
      /** In place of a dialog: a chosen row is the line. */
      choice?: Offer
      /** No two lines agree in this member. */
      distinct?: [field: string, message: string]
      /** Members that a line has beyond its fields; `record` is the form's. */
      line?: (record: Row) => Row
      /** A line can't be deleted. */
      permanent?: boolean
      /** Further buttons of a line's card. */
      actions?: RowAction[]
      /** "取消" empties the dialog; otherwise it opens as it was left. */
      cancelClears?: boolean
      /** The next line begins with what the last one held. */
      repeats?: boolean
      title?: string
      button?: string
      initial?: unknown
    })
  | { kind: 'heading'; label: string; show?: Condition }
  | { kind: 'lines'; lines: Cell[]; show?: Condition }
  | { kind: 'component'; component: Component; show?: Condition; initial?: Row }
  | { kind: 'tabs'; tabs: { title: string; fields: Field[] }[] }

/** A field that isn't a strip of tabs with further ones. */
export type SingleField = Exclude<Field, { kind: 'tabs' }>
/** A field with a control of its own. */
export type EntryField = Exclude<SingleField, { kind: 'heading' | 'lines' | 'component' }>
/** A field that takes its values from a chosen row. */
export type ChosenField = Extract<Field, { taken: object }>
