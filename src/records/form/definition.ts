import type { filetemplate } from '@/server/api/flow'
import type { Api } from '@/server/request'
import type { SubmitDefinition } from '../submission/definition'
import type { Env, Row } from '../types'
import type { Field } from './field'

/** The pressed button: "保存" or "提交". The one button of a form `withoutFlow` counts as 'save'. */
export type Action = 'save' | 'submit'

/** The `env` that a field's functions get. */
export interface FormEnv extends Env {
  /** The form's record. For a field in the dialog of `input.rows`, `record` is the new entry and this is its parent. */
  whole: Row
}

type Query = Env['query']

/**
 * A family's form. Record members whose names begin with "_" are never sent: they are shown, or say how far the user has
 * got with the form.
 */
export interface FormDefinition {
  save: Api
  fields: Field[]
  /** Values of a new record that no field supplies, such as `{ caType: '01' }`. They override the fields' defaults. */
  initial?: Row
  /** A new record starts with '' in every member that a picker will fill. Otherwise those are missing until chosen. */
  emptyChoices?: boolean
  /**
   * Gives start values for a new record, from the query, the clock or a request. The form opens once they are there.
   */
  start?: (query: Query) => Row | Promise<Row>
  /** The heading above the form; "新增" plus the family's name by default. '' shows none. */
  heading?: string
  /**
   * What to copy from the current user, as `{ user's field: record's field }`. The default is the company's `cName`,
   * `cId` and `cCreditCode`, and nothing in a form `withoutFlow`.
   */
  company?: Record<string, string>
  /**
   * The fields for the creator's id and name; false for none. By default, key `dcId` gives `dcCreateUid`,
   * `dcCreateUname`.
   */
  creator?: [id: string, name: string] | false
  template?: {
    /** What to copy from the workflow template. Default: `{ tId: 'tId', tCode: 'tCode', fileTitle: 'tName' }`. */
    taken?: Record<string, keyof filetemplate>
    /** Further members of the request for the template. */
    request?: (query: Query) => Row
  }
  /** The record has no approval and is only saved. The value names the buttons: `{ confirm: '保存' }`. */
  withoutFlow?: { confirm: string; cancel?: string }
  /** Shows "保存" only if the template allows drafts. By default it is always shown. */
  drafts?: 'by-template'
  /** "提交" always opens the submission screen, even if the template says that no flow is needed. */
  alwaysFlow?: boolean
  submit?: SubmitDefinition
  /** The screen to show after saving or submitting, instead of the list. `query` is the one that opened the form. */
  returnTo?: (record: Row, filed: { action: Action; query: Query }) => { path: string; query?: Row }
  /** Adds the change form. By default it has the same fields, and its heading is "修改" plus the family's name. */
  edit?: {
    /** Loads the record. It is sent the query's `entityID` under the family's `key`. */
    load?: Api
    /** Gives the record in any other way, such as from a row in the query. */
    read?: (query: Query) => Row | undefined | Promise<Row | undefined>
    /** Finds the record again before it is saved, where no endpoint loads it by its id. */
    renew?: (read: Row) => Promise<Row | undefined>
    heading?: string
    fields?: Field[]
    /** Replaces the stored company with the current user's. */
    company?: boolean
    /** The change form always shows "保存", even with `drafts: 'by-template'`. */
    drafts?: 'always'
  }
  /**
   * Further lookups whose results are merged into the record, such as `{ 申请单位: readApplicant }`. The key is the
   * name shown if one fails. They run as the form opens, and the record is sent without one only if the user agrees.
   */
  prepare?: Record<string, (record: Row, query: Query) => Promise<Row | undefined>>
  /**
   * Gets a copy of the record just before it is sent, and returns the record to send. It may add members, but leave none
   * out: that would clear them.
   */
  beforeSave?: (record: Row) => Row
}
