import type { Component } from 'vue'
import type { Api } from '@/server/request'
import type { Choice } from '@/workflow/pickers/choices'
import type { ProjectPickerOptions } from '@/workflow/pickers/projectRequest'
import type { NodeFields } from '@/workflow/pickers/tree'
import type { contractCards } from './choices'
import type { Action, FormEnv } from './definition'
import type { Cell, Format, Row, RowAction, Source } from '../types'

type Condition = (record: Row, env: FormEnv) => boolean

/** A picker's `Choice`, or a function that builds it from the half-filled record. */
export type Offer = Choice | ((record: Row, env: Pick<FormEnv, 'whole'>) => Choice)

interface Common {
  label: string
  /** Makes the field required. This is the message shown if it is empty: "项目不能为空！". */
  required?: string
  /** Whether the label has a star. By default it has one if the field is `required` and has no `checkedOn`. */
  mark?: boolean
  placeholder?: string
  show?: Condition
  /** Further checks: `{ test: (value) => value > 0, message: '必须大于0' }`. The first that fails is shown. */
  rules?: { test: (value: any, record: Row, env: FormEnv) => boolean; message: string }[]
  /**
   * The member that `required` and `rules` check instead of the shown one, such as a choice's id instead of its name.
   */
  checks?: string
  /** Validates only at this button. With 'submit', a draft can be saved without the value. */
  checkedOn?: Action
  /**
   * Runs after each input, and may write further members. `given` is the value, the chosen row or node, or the uploaded
   * files. For `rows` it is the added entry, or null after a deletion.
   */
  after?: (record: Row, given: any, env: FormEnv) => unknown
}

/**
 * What to copy from the chosen row, as `{ record's field: row's field }`: `{ dcUnitName: 'cName', dcUnitId: 'cId' }`.
 */
export type Taken = Record<string, string>

interface Typed extends Common {
  field: string
  /** The value in a new record; by default '', or false for a switch. With `undefined` it isn't sent until entered. */
  initial?: unknown
}

interface Chosen extends Common {
  taken: Taken
  /** The record's field that the form shows for the choice, such as 'dcUnitName'. */
  caption: string
  button?: string
  /** File name of the picker screen; without it the choice opens in a popup. */
  screen?: string
  /** The record's field with the project's id. The project must be chosen first, and changing it clears this choice. */
  project?: string
  /** The picker opens even before a project is chosen, and is empty then. */
  early?: boolean
  /** For the dialog of `input.rows`: the chosen row, with all its members, replaces the entry being typed. */
  wholeRow?: boolean
  /** The user may type a name instead of choosing. The other members of `taken` are then set to ''. */
  typable?: boolean
}

type Each<Kind extends string> = Kind extends string ? Typed & { kind: Kind } : never

export type Option = { value: string | number | boolean; title: string }

export type Field =
  | Each<'area' | 'html'>
  | (Typed & { kind: 'readonly'; format?: Format })
  | (Typed & {
      kind: 'day'
      /** Converts the chosen "2024-03-05" to the value to store, such as `momentOn`. */
      stored?: (day: string) => string
      /** Converts the stored value to the text to show; by default its day. */
      reads?: (stored: string) => string
    })
  | (Typed & {
      kind: 'ticks'
      options?: Option[]
      dictionary?: string
      /** A second member that gets the ticked values as an array. `field` holds them joined with ",". */
      list?: string
    })
  | (Typed & {
      kind: 'month'
      /** Converts the chosen "2024-03" to the value to store, such as `monthStart`. */
      stored?: (month: string) => string
    })
  | (Typed & {
      kind: 'text'
      /** Shows a keyboard with only digits. */
      inputmode?: 'tel' | 'numeric'
    })
  | (Typed & {
      kind: 'number'
      /** iPhones then show the whole keyboard, since their number pad has no minus. */
      mayBeNegative?: boolean
      /** The unit that a number is typed in, shown behind it where its label doesn't name it. */
      unit?: '元' | '万元' | '%'
      /** Typed in 万元, stored in yuan. */
      wan?: boolean
      /** Input that isn't a number is refused, with the message of `required` or else "请输入数字". */
      strict?: boolean
      /**
       * Sent as a number instead of a text, and as 0 if empty. Other input is refused. Not for fields of `input.rows`.
       */
      asNumber?: boolean
    })
  | (Typed & { kind: 'year'; years: [from: number, to: number] })
  | (Typed & { kind: 'switch' })
  | (Typed & {
      kind: 'choice'
      options: Option[]
      /** The user may also type an answer that isn't among the options. */
      typable?: boolean
    })
  | (Typed & {
      kind: 'dictionary'
      dictionary: string
      levels?: string[]
      /** Offers only the children of the `levels`, without the top level. By default `levels: ['01']` offers both. */
      onlyLevels?: boolean
      /** Offers only the children of this value, such as '01'. */
      of?: string
    })
  | (Typed & {
      kind: 'tree'
      load: Api
      /** The body of the request for the top nodes. */
      request?: Row
      /** Builds the body of the request for a node's children, if the tree loads level by level. Needs `named`. */
      below?: (node: Row) => Row
      node: NodeFields
      button?: string
      /** The record's field for the chosen node's name. `field` gets its id. */
      named?: string
    })
  | (Chosen & { kind: 'project'; picker?: ProjectPickerOptions })
  | (Chosen & { kind: 'company'; picker?: 'paged' })
  | (Chosen & {
      kind: 'user'
      /** 'any' lists inactive users too, ten at a time. A `Choice` replaces the picker altogether. */
      picker?: 'any' | Choice
    })
  | (Chosen & { kind: 'contract'; card?: keyof typeof contractCards })
  | (Chosen & { kind: 'section' })
  | (Chosen & { kind: 'record'; choice: Offer })
  | (Common & { kind: 'files'; relation: string; ids: string; button?: string })
  | (Common & {
      kind: 'rows'
      field: string
      /** The fields of the dialog that adds an entry. */
      fields: Field[]
      /** The lines of an entry's card. */
      lines: Cell[]
      cardTitle?: Source
      /** Entries are chosen from this picker instead of typed into a dialog. */
      choice?: Offer
      /** Refuses a new entry, with the message, if another has the same value in this field. */
      distinct?: [field: string, message: string]
      /** Gives further members for each new entry, such as its parent's id. `record` is the form's record. */
      line?: (record: Row) => Row
      /**
       * The member that identifies an entry, and how to read a saved record's entries if the record doesn't hold them. A
       * second save sends the ids, since an entry without one would be created again.
       */
      stored?: [id: string, load?: (recordId: string) => Promise<Row[] | undefined>]
      /** An entry that has been sent can't be deleted any more. */
      permanent?: boolean
      /** Further buttons on an entry's card. */
      actions?: RowAction[]
      /** "取消" empties the dialog. Otherwise it opens again as it was left. */
      cancelClears?: boolean
      /** The dialog keeps its values after an entry is added, as the start of the next one. */
      repeats?: boolean
      title?: string
      button?: string
      initial?: unknown
    })
  | { kind: 'heading'; label: string; show?: Condition }
  | { kind: 'lines'; lines: Cell[]; show?: Condition }
  /**
   * The component draws its own label. This one names its values in a question about them. `initial` names all members that
   * it fills, since only these count as entered.
   */
  | { kind: 'component'; component: Component; label: string; show?: Condition; initial: Row }
  | { kind: 'tabs'; tabs: { title: string; fields: Field[] }[] }

/** Any field but `tabs`, which only holds other fields. */
export type SingleField = Exclude<Field, { kind: 'tabs' }>
/** A field that has an input control. */
export type EntryField = Exclude<SingleField, { kind: 'heading' | 'lines' | 'component' }>
/** A field that takes its values from a chosen row. */
export type ChosenField = Extract<Field, { taken: object }>
