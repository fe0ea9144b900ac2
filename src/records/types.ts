import type { Load } from '@/navigation'
import type { filesOf } from '@/server/api/flow'
import type { Names } from '@/server/dictionary'
import type { Tone } from '@/ui/tone'
import type { AttachmentGroup } from '@/workflow/attachments/groups'
import type { DetailsDefinition, FilesDefinition } from './details/definition'
import type { FormDefinition } from './form/definition'
import type { ListDefinition } from './list/definition'

/** A record as the server sends it. */
export type Row = Record<string, any>

/** The context that labels, formats and `show` functions get besides the row. */
export interface Env {
  /** Dictionary titles by level: names['Tarvex_XMLX.01']['02']. */
  names: Names
  /** The configuration values named in `details.config`. For a list, written as "code[]", this is its last value. */
  config: Record<string, string>
  query: Record<string, string>
  /** What the definition itself keeps for as long as the screen is open. */
  state: Row
  /** The record's attachments, in details that have the attachment ball. */
  groups?: AttachmentGroup[]
  /** Reads the files of relations, in details. */
  filesOf?: typeof filesOf
}

/** Turns a stored value into display text. Its properties tell the engine and the demo platform what it needs. */
export interface Format {
  (value: any, row: Row, env: Env): string | string[]
  kind: string
  /** The code of the dictionary to load for it. */
  dictionary?: string
  /** The dictionary's values whose children are looked up too. If several levels have a code, the last one wins. */
  levels?: string[]
  /** The values that the format has titles for. The demo platform picks its samples from them. */
  codes?: (string | number | boolean)[]
  /** Shows the value in digits of equal width, and in groups of three. */
  amount?: boolean
  /** On a card the value is a badge of this colour. */
  tone?: (value: any) => Tone
}

/** A field's name, or a function that computes the value. `index` is the row's place in a nested list. */
export type Source = string | ((row: Row, env: Env, index: number) => unknown)
export type Label = string | ((row: Row, env: Env) => string)

/** Something that is shown only if `show` is missing or gives true. */
export interface Shown {
  show?: (row: Row, env: Env) => boolean
}

export interface CellOptions extends Shown {
  /**
   * Highlights the value if the record's last change altered it; a press shows the former value. Needs
   * `details.changes`.
   */
  changes?: boolean | ChangeMark
  /** A long text: a card shows its beginning, and all of it when it's pressed. */
  long?: boolean
  /** On a card the value takes all the width beside its label, instead of standing in line with the other values. */
  wide?: boolean
  /** A second value in the same row, as a line of its own: `and: [' 至 ', 'endTime', day]`. On a card it's an amount. */
  and?: Cell
  /** Makes the value a link to this target. */
  link?: Target
  /** A card shows the value as a badge. With true the colour follows from the text; a function gives it directly. */
  badge?: true | ((row: Row) => Tone)
}

export interface ChangeMark {
  /** The field to look up among the changes, if it isn't the one shown. */
  by?: string
  /** The former value's format, if it isn't the line's. */
  as?: Format
  /** The title of the dialog with the former value; the line's label by default. */
  title?: string
  /** Only highlights the value; a press doesn't show the former one. */
  silent?: boolean
}

/** A line of a card or of details, such as `['创建时间：', 'dcCreateTime', dateTime]`. */
export type Cell = [label: Label, value: Source, format?: Format, options?: CellOptions]

/** The screen that a card is on. A card's `target` and `actions` get it as `on`. */
export interface Place {
  /** The list's name in the menu, or ''. */
  title: string
  query: Env['query']
  /** The values of the filters above a list's cards, by field. */
  chosen: Row
  open(path: string, query?: Row): Promise<void>
  replace(path: string, query?: Row): Promise<void>
  /** Reloads the record, or the list with its search, down to where the user is. */
  reload(): Promise<void>
  /** Sends something that changes data on the server. The user can't go back until it has ended. */
  write<T>(send: () => Promise<T>): Promise<T>
}

export interface RowAction {
  label: string
  show?: (row: Row, on: Place) => boolean
  run: (row: Row, on: Place) => unknown
  /** Leaves the other buttons usable while it runs, as for a file that may take minutes to load. */
  beside?: boolean
}

/** What a press does: `{ path, query }` opens a screen, a text is shown as a toast, and undefined allows no press. */
export type Way = { path: string; query: Row; replace?: boolean } | string | undefined

export type Target = (row: Row, on: Place) => Way

/** The project id to send to the flow: the name of a record's field, "ALL" or '' as they are, or a function. */
export type FlowProject = string | ((record: Row) => unknown)

export interface Family {
  /** The directory of its screens in the route table, such as 'pageF/Design/DesignConcept'. */
  directory: string
  /** The record kind's name, such as '方案设计'. */
  name: string
  /** The code by which the form loads its workflow template. */
  code?: string
  /** The record's id field, such as 'dcId'. */
  key: string
  list?: ListDefinition
  details?: DetailsDefinition
  form?: FormDefinition
  /** Screens that only list files, by file name: `{ checkfujian: { record: 'gtpId' } }`. */
  files?: Record<string, FilesDefinition>
  /** The family's hand-written screens, by file name: `{ chart: () => import('./Chart.vue') }`. */
  screens?: Record<string, Load>
}
