import type { Component } from 'vue'
import type { Api } from '@/server/request'
import type { Choice, contractCards } from '@/workflow/pickers/choices'
import type { ProjectPickerOptions } from '@/workflow/pickers/projectRequest'
import type { NodeFields } from '@/workflow/pickers/tree'
import type { Action, FormDefinition, FormEnv } from './definition'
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
  /** Another member that the choice depends on, and what is said while it is empty. Choosing it anew clears this one. */
  needs?: [field: string, message: string]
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
      /** How a chosen "2024-03" is stored, when not as it is. */ stored?: (month: string) => string
    })
  | (Typed & { kind: 'text'; /** The keyboard for digits alone. */ inputmode?: 'tel' | 'numeric' })
  | (Typed & {
      kind: 'number'
      /** Typed in 万元, stored in yuan. */ wan?: boolean
      /** Anything but a number is refused with the message of `required`. */ strict?: boolean
      /** Sent as a number, 0 while it is empty; anything but a number is refused. Not for a line's dialog. */
      asNumber?: boolean
    })
  | (Typed & { kind: 'year'; years: [from: number, to: number] })
  | (Typed & { kind: 'switch' })
  | (Typed & { kind: 'choice'; options: Option[]; /** Another answer may be typed. */ typable?: boolean })
  | (Typed & {
      kind: 'dictionary'
      dictionary: string
      levels?: string[]
      /** Offers the `levels` without the top. */
      onlyLevels?: boolean
      /** Offers only the children of this value. */ of?: string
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
  | (Chosen & { kind: 'user'; /** 'any': users of every state, ten at a time. */ picker?: 'any' | Choice })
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

type Rest<K extends Field['kind'], Given extends string> = Partial<Omit<Extract<Field, { kind: K }>, 'kind' | Given>>

const typed =
  <K extends 'text' | 'area' | 'readonly' | 'html' | 'month' | 'day' | 'number' | 'switch'>(kind: K) =>
  (label: string, field: string, rest: Rest<K, 'label' | 'field'> = {}) =>
    ({ kind, label, field, ...rest }) as unknown as Field

/** The record field that takes the row's name. */
const captionOf = (taken: Taken, name: string) => Object.keys(taken).find((field) => taken[field] === name) ?? ''

/** `name` is the row's field that the form shows, `noun` what the buttons call it. */
const chosen =
  <K extends 'company' | 'user' | 'contract' | 'section'>(kind: K, name: string, noun: string, project?: string) =>
  (label: string, taken: Taken, rest: Rest<K, 'label' | 'taken'> = {}) =>
    ({
      kind,
      label,
      taken,
      caption: captionOf(taken, name),
      placeholder: `请选择${noun}`,
      button: `选择${noun}`,
      project,
      ...rest,
    }) as unknown as Field

const optionsOf = (options: (Option | string)[]) =>
  options.map((option) => (typeof option === 'string' ? { value: option, title: option } : option))

/** The fields of a form, as they are written in a family's definition. */
export const input = {
  text: typed('text'),
  number: typed('number'),
  area: typed('area'),
  readonly: typed('readonly'),
  html: typed('html'),
  day: typed('day'),
  month: typed('month'),
  toggle: typed('switch'),

  /** The latest year stands first. */
  year: (
    label: string,
    field: string,
    years: [from: number, to: number],
    rest: Rest<'year', 'label' | 'field' | 'years'> = {},
  ): Field => ({
    kind: 'year',
    label,
    field,
    years,
    ...rest,
  }),

  /** An option that is stored as it reads is given as a text. */
  choice: (
    label: string,
    field: string,
    options: (Option | string)[],
    rest: Rest<'choice', 'label' | 'field' | 'options'> = {},
  ): Field => ({
    kind: 'choice',
    label,
    field,
    options: optionsOf(options),
    ...rest,
  }),

  /** Any number of the options, or of a dictionary's top level. */
  ticks: (
    label: string,
    field: string,
    offered: (Option | string)[] | string,
    rest: Rest<'ticks', 'label' | 'field' | 'options' | 'dictionary'> = {},
  ): Field => ({
    kind: 'ticks',
    label,
    field,
    ...(typeof offered === 'string' ? { dictionary: offered } : { options: optionsOf(offered) }),
    ...rest,
  }),

  dictionary: (
    label: string,
    field: string,
    dictionary: string,
    rest: Rest<'dictionary', 'label' | 'field' | 'dictionary'> = {},
  ): Field => ({
    kind: 'dictionary',
    label,
    field,
    dictionary,
    ...rest,
  }),

  /** A node of a tree that the server keeps. */
  tree: (
    label: string,
    field: string,
    rest: Rest<'tree', 'label' | 'field'> & { load: Api; node: NodeFields },
  ): Field => ({
    kind: 'tree',
    label,
    field,
    ...rest,
  }),

  project: ({ taken = { pId: 'pId', pName: 'pName' }, ...rest }: Rest<'project', never> = {}): Field => ({
    kind: 'project',
    label: '项目名称',
    taken,
    caption: captionOf(taken, 'pName'),
    placeholder: '请选择项目',
    button: '选择项目',
    screen: 'xiangmu',
    ...rest,
  }),

  company: chosen('company', 'cName', '单位'),
  user: chosen('user', 'uName', '人员'),
  contract: chosen('contract', 'conName', '合同', 'pId'),
  section: chosen('section', 'secName', '标段', 'pId'),

  /** Any other record: an approved predecessor, an expert, a bank account. The first field taken names it on the form. */
  record: (
    label: string,
    taken: Taken,
    choice: Offer,
    rest: Rest<'record', 'label' | 'taken' | 'choice'> = {},
  ): Field => ({
    kind: 'record',
    label,
    taken,
    choice,
    caption: Object.keys(taken)[0]!,
    placeholder: '请选择',
    button: '选择',
    ...rest,
  }),

  attachments: (label = '附件上传：', rest: Rest<'files', 'label'> = {}): Field => ({
    kind: 'files',
    label,
    relation: 'fileRelationId',
    ids: 'fileIds',
    ...rest,
  }),

  /** Attachments whose button reads "上传文件". */
  upload: (label?: string, rest: Rest<'files', 'label'> = {}): Field =>
    input.attachments(label, { button: '上传文件', ...rest }),

  /** Lines of the record, each typed in a dialog of its own or chosen. */
  rows: (
    label: string,
    field: string,
    rest: Rest<'rows', 'label' | 'field'> & { lines: Cell[] } & ({ fields: Field[] } | { choice: Offer }),
  ): Field => ({
    kind: 'rows',
    label,
    field,
    fields: [],
    ...rest,
  }),

  heading: (label: string, rest: Rest<'heading', 'label'> = {}): Field => ({ kind: 'heading', label, ...rest }),
  /** What is only read, written like the lines of a card. */
  lines: (lines: Cell[], rest: Rest<'lines', 'lines'> = {}): Field => ({ kind: 'lines', lines, ...rest }),
  component: (component: Component, rest: Rest<'component', 'component'> = {}): Field => ({
    kind: 'component',
    component,
    ...rest,
  }),
  tabs: (...tabs: { title: string; fields: Field[] }[]): Field => ({ kind: 'tabs', tabs }),
}

/** Every field of a form, those on its tabs included. */
export const flat = (fields: Field[]): SingleField[] =>
  fields.flatMap((field) => (field.kind === 'tabs' ? field.tabs.flatMap((tab) => flat(tab.fields)) : [field]))

/** What a family's form and its change form ask for. */
export const fieldsOf = (form?: FormDefinition): SingleField[] =>
  flat([...(form?.fields ?? []), ...(form?.edit?.fields ?? [])])

/** Options of an answer coded 0 and 1. */
export const noOrYes: Option[] = [
  { value: 0, title: '否' },
  { value: 1, title: '是' },
]

/** The same where the server keeps the answer as a text. */
export const noOrYesText: Option[] = noOrYes.map(({ value, title }) => ({ value: String(value), title }))
