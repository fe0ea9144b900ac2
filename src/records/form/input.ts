import type { Component } from 'vue'
import type { Api } from '@/server/request'
import type { NodeFields } from '@/workflow/pickers/tree'
import type { FormDefinition } from './definition'
import type { Cell, Row } from '../types'
import type { Field, Offer, Option, SingleField, Taken } from './field'

type Rest<K extends Field['kind'], Given extends string> = Partial<Omit<Extract<Field, { kind: K }>, 'kind' | Given>>

const typed =
  <K extends 'text' | 'area' | 'readonly' | 'html' | 'month' | 'day' | 'number' | 'switch'>(kind: K) =>
  (label: string, field: string, rest: Rest<K, 'label' | 'field'> = {}) =>
    ({ kind, label, field, ...rest }) as unknown as Field

/** Finds the record's field that `taken` fills from the row's field `name`. */
const captionOf = (taken: Taken, name: string) => Object.keys(taken).find((field) => taken[field] === name) ?? ''

/** Makes the builder for a picker field. `name` is the row's field to show; `noun` is the word in "选择单位". */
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

export const tenthYearAhead = new Date().getFullYear() + 10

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

  /** The years are offered latest first, by default from the tenth year ahead. */
  year: (
    label: string,
    field: string,
    [from, to = tenthYearAhead]: [from: number, to?: number],
    rest: Rest<'year', 'label' | 'field' | 'years'> = {},
  ): Field => ({
    kind: 'year',
    label,
    field,
    years: [from, to],
    ...rest,
  }),

  /** One of some options. A string such as '男' is both an option's value and its title. */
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

  /** Checkboxes. `offered` is the options, or the code of a dictionary whose top level is offered. */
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

  /** Picks any other record, such as an expert or a bank account. The form shows the first field of `taken`. */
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

  /**
   * A list within the record, such as its materials. Each entry is typed into a dialog (`fields`) or picked (`choice`).
   */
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
  /** Read-only values, shown like the lines of a card. */
  lines: (lines: Cell[], rest: Rest<'lines', 'lines'> = {}): Field => ({ kind: 'lines', lines, ...rest }),
  component: (component: Component, rest: Rest<'component', 'component' | 'initial'> & { initial: Row }): Field => ({
    kind: 'component',
    component,
    label: '',
    ...rest,
  }),
  tabs: (...tabs: { title: string; fields: Field[] }[]): Field => ({ kind: 'tabs', tabs }),
}

/** Every field of a form, those on its tabs included. */
export const flat = (fields: Field[]): SingleField[] =>
  fields.flatMap((field) => (field.kind === 'tabs' ? field.tabs.flatMap((tab) => flat(tab.fields)) : [field]))

/** The fields of both the form and the change form. */
export const fieldsOf = (form?: Partial<Pick<FormDefinition, 'fields' | 'edit'>>): SingleField[] =>
  flat([...(form?.fields ?? []), ...(form?.edit?.fields ?? [])])

/** Options of an answer coded 0 and 1. */
export const noOrYes: Option[] = [
  { value: 0, title: '否' },
  { value: 1, title: '是' },
]

/** The same options with the values '0' and '1'. */
export const noOrYesText: Option[] = noOrYes.map(({ value, title }) => ({ value: String(value), title }))
