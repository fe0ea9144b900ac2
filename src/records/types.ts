import type { Load } from '@/navigation'
import type { Names } from '@/server/dictionary'
import type { Tone } from '@/ui/tone'
import type { AttachmentGroup } from '@/workflow/attachments/groups'
import type { DetailsDefinition, FilesDefinition } from './details/definition'
import type { FormDefinition } from './form/definition'
import type { ListDefinition } from './list/definition'

/** A record as the server sends it. */
export type Row = Record<string, any>

/** What a condition, a label or a format may look at besides the value. */
export interface Env {
  /** Dictionary titles by level: names['Tarvex_XMLX.01']['02']. */
  names: Names
  /** The server's configuration values that the details ask for; of a code followed by "[]", kept as a list, the last. */
  config: Record<string, string>
  query: Record<string, string>
  /** In details with the ball of attachments: what it holds. */
  groups?: AttachmentGroup[]
}

/** Turns a stored value into what a person reads. Its marks tell the engine and the demo platform what it needs. */
export interface Format {
  (value: any, row: Row, env: Env): string | string[]
  kind: string
  /** The dictionary that names the value. */
  dictionary?: string
  /** The levels below the dictionary's top that are merged in, a later one winning. */
  levels?: string[]
  /** Coded values that the format knows by itself. */
  codes?: (string | number | boolean)[]
  /** Figures of equal width. */
  amount?: boolean
  /** On a card the value is a badge of this colour. */
  tone?: (value: any) => Tone
}

/** A field, or what is made of the record; `place` counts the entries of a nested list. */
export type Source = string | ((row: Row, env: Env, place: number) => unknown)
export type Label = string | ((row: Row, env: Env) => string)

/** What stands there only under a condition. */
export interface Shown {
  show?: (row: Row, env: Env) => boolean
}

export interface CellOptions extends Shown {
  /** Marks the value when the record's last change altered the field, and tells the former value when it's pressed. */
  changes?: boolean | ChangeMark
  /** A long text: a card shows its beginning, and all of it when it's pressed. */
  long?: boolean
  /** A second value on the same line; its label stands between the two. */
  and?: Cell
  /** The value can be pressed, and leads there. */
  link?: Target
  /** On a card the value is a badge, coloured by its name or as the function says. */
  badge?: true | ((row: Row) => Tone)
}

export interface ChangeMark {
  /** The changed field, when it isn't the one shown. */
  by?: string
  /** How the former value reads, when it isn't written as the present one. */
  as?: Format
  /** Heading of the former value; default the line's label. */
  title?: string
  /** Only marks; the former value isn't told. */
  silent?: boolean
}

/** A labelled value: label, field (or where the value comes from), format, and what is rare. */
export type Cell = [label: Label, value: Source, format?: Format, options?: CellOptions]

/** The screen that a card stands on. */
export interface Place {
  /** What the menu calls the list, or empty. */
  title: string
  query: Env['query']
  /** What the filters above a list's cards hold. */
  chosen: Row
  open(path: string, query?: Row): Promise<void>
  replace(path: string, query?: Row): Promise<void>
  /** Reads the record again, or the first page without a keyword. */
  reload(): Promise<void>
}

export interface RowAction {
  label: string
  show?: (row: Row, on: Place) => boolean
  run: (row: Row, on: Place) => unknown
}

/** A screen to open; a text that says why there is none; or nothing, where there is nothing to press. */
export type Way = { path: string; query: Row; replace?: boolean } | string | undefined

export type Target = (row: Row, on: Place) => Way

/** The project that the flow is told: a field of the record, "ALL", or what a function makes of it. */
export type FlowProject = string | ((record: Row) => unknown)

export interface Family {
  /** Directory of the screens in the route table. */
  directory: string
  /** The record kind's name. */
  name: string
  /** Template code, as the form asks for its workflow template. */
  code?: string
  /** The record's id field. */
  key: string
  list?: ListDefinition
  details?: DetailsDefinition
  form?: FormDefinition
  /** Screens that list the files of one relation, by file name. */
  files?: Record<string, FilesDefinition>
  /** Screens of the family that are components of their own, by file name. */
  screens?: Record<string, Load>
}
