import type { Component } from 'vue'
import type { Load } from '@/navigation'
import type { Api } from '@/server/request'
import type { Names } from '@/server/dictionary'
import type { Field } from './input'

/** A record as the server sends it. */
export type Row = Record<string, any>

/** What a condition, a label or a format may look at besides the value. */
export interface Env {
  /** Dictionary titles by level: names['Tarvex_XMLX.01']['02']. */
  names: Names
  /** The server's configuration values that the details ask for; of a code followed by "[]", kept as a list, the last. */
  config: Record<string, string>
  query: Record<string, string>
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

/** What stands between the lines of a details body. */
export type Block = Shown &
  (
    | { kind: 'heading'; text: string }
    | { kind: 'section'; title: Label; pieces: Piece[]; /** Pieces that show at once; the rest is folded. */ open?: number }
    | { kind: 'tabs'; tabs: ({ title: string; pieces: Piece[] } & Shown)[] }
    | {
        kind: 'cards'
        heading?: string
        rows: Source
        title?: Source
        lines: Cell[]
        /** Where a card leads. */
        target?: Target
        actions?: RowAction[]
      }
    | { kind: 'files'; label: Label; relation: Source }
    | { kind: 'html'; label?: string; value: Source }
    | { kind: 'component'; component: Component }
  )

/** Everything that can stand in a details body. */
export type Piece = Cell | Block

/** The screen that a card stands on. */
export interface Place {
  title: string
  open(path: string, query?: Row): Promise<void>
}

export interface ListHandle extends Place {
  /** Asks for the first page again, without a keyword. */
  reload(): Promise<void>
}

export interface RowAction<On = Place> {
  label: string
  show?: (row: Row) => boolean
  run: (row: Row, on: On) => unknown
}

type Target = (row: Row, on: Place) => { path: string; query: Row }

export interface ListDefinition {
  load: Api
  /** Sent with every request; a function is asked once, before the first page. */
  filter?: Row | (() => Promise<Row>)
  /** The field that takes the keyword; without it there is no search. */
  search?: string
  placeholder?: string
  /** The last word on a request whose body differs from page, size, keyword and filter. `shown` counts the rows on the screen. */
  request?: (body: Row, moment: 'first' | 'search' | 'refresh' | 'next', shown: number) => Row
  /** The screen keeps its own title, whatever the menu calls it. */
  ownTitle?: boolean
  title: Source
  lines: Cell[]
  /** The field of the flow state, shown as a badge. */
  state?: string
  /** What opens the row: the card (default), a button "详情", or nothing. */
  opens?: 'card' | 'button' | 'nothing'
  /** Where a row leads, when it isn't this family's details with the row's key. */
  target?: Target
  /** Where the card's title leads, when that is another place. */
  titleTarget?: Target
  canCreate?: boolean
  /** The rows that offer "编辑". */
  canChange?: (row: Row) => boolean
  actions?: RowAction<ListHandle>[]
  /** Stands above the cards: counters, filters. What it emits as `filter` joins every request. */
  above?: Component
  /** Several lists on one screen: the title of each, and where it differs from this one. */
  tabs?: [title: string, differences: Partial<ListDefinition>][]
}

/** The project that the flow is told: a field of the record, "ALL", or what a function makes of it. */
export type FlowProject = string | ((record: Row) => unknown)

/** The approval payload that "去审批" writes. None of it is derived from another name. */
export interface TaskDefinition {
  taskname: Label
  templatecode: string
  projectid: FlowProject
  solutionid?: null | ''
}

export interface DetailsDefinition {
  /** File name of the screen, when it isn't the directory's name followed by "Details". */
  file?: string
  load?: Api
  /** Reads the record when it doesn't come by its id alone. */
  read?: (id: string, query: Record<string, string>) => Promise<Row>
  pieces: Piece[]
  /** Without it the flow part is switched off. */
  task?: TaskDefinition
  /** Codes of the server's configuration values that labels and conditions look at. */
  config?: string[]
  /** Asks for the former values of the fields that the last change altered. */
  changes?: (id: string, record: Promise<Row>) => Promise<Row | undefined>
  afterLoad?: (record: Row, env: Env) => unknown
  /** Runs before "去审批" opens the approval; false keeps the screen. */
  beforeApprove?: (record: Row, env: Env) => Promise<boolean | void> | boolean | void
}

export interface SubmitDefinition {
  /** Default "pId"; an empty text is sent as it is. */
  projectid?: FlowProject
  /** Name of the empty file field in the next-step question. */
  fileKey?: 'file_id' | 'filseId'
  /** The submission carries an empty `flowid`. */
  flowid?: boolean
  /** Members that the handler's entry has before one is chosen. */
  handler?: Row
  /** A candidate of the step is sent by name ("uName") instead of with smstype 0. */
  named?: boolean
  /** Message that asks for the opinion. */
  opinion?: string
}

export interface FormDefinition {
  save: Api
  fields: Field[]
  /** Members of a new record beyond those that its fields begin with. */
  initial?: Row
  /** Heading above the form; default "新增" and the family's name. */
  heading?: string
  /** Keys that take the current user's company. */
  company?: Partial<Record<'cName' | 'cId' | 'cCreditCode', string>>
  /** Keys that take the creator's id and name. */
  creator?: [id: string, name: string]
  /** "保存" only where the template allows drafts. */
  drafts?: 'by-template'
  /** The submission screen always follows, whatever the template says. */
  alwaysFlow?: boolean
  submit?: SubmitDefinition
  /** The change form: how it reads its record, and what it shows differently. Its heading is "修改" and the family's name. */
  edit?: { load: Api; heading?: string; fields?: Field[]; afterLoad?: (record: Row) => void }
  /** The last word on what is sent. */
  beforeSave?: (record: Row) => Row
}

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
  /** Screens of the family that are components of their own, by file name. */
  screens?: Record<string, Load>
}
