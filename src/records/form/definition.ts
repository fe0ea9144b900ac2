import type { filetemplate } from '@/server/api/flow'
import type { Api } from '@/server/request'
import type { SubmitDefinition } from '../submission/definition'
import type { Env, Row } from '../types'
import type { Field } from './field'

/** "保存", or "提交" on either of its roads. The button of a form without flow saves. */
export type Action = 'save' | 'submit'

/** What a field's functions may look at besides the record that the field belongs to. */
export interface FormEnv extends Env {
  /** The form's record: in a line's dialog, the one that the line is added to. */
  whole: Row
}

type Query = Env['query']

/** A member of the record whose name begins with "_" is there to be shown, and is never sent. */
export interface FormDefinition {
  save: Api
  fields: Field[]
  /** Members of a new record beyond those that its fields begin with. */
  initial?: Row
  /** A new record has the members that its choices will take from the start, as empty texts. */
  emptyChoices?: boolean
  /** What a new record takes from the query, the clock or a call, laid over its defaults. The form waits for it. */
  start?: (query: Query) => Row | Promise<Row>
  /** Heading above the form; default "新增" and the family's name. An empty text: none. */
  heading?: string
  /** User field -> record field; default the company's `cName`, `cId` and `cCreditCode`; a form without flow has none unless it names them. */
  company?: Record<string, string>
  /** Keys that take the creator's id and name. */
  creator?: [id: string, name: string] | false
  template?: {
    /** Record field -> template field; default `tId`, `tCode` and `fileTitle`. */
    taken?: Record<string, keyof filetemplate>
    /** Further members of the question. */
    request?: (query: Query) => Row
  }
  /** The record is only saved, with these buttons: no template, no submission. */
  withoutFlow?: { confirm: string; cancel?: string }
  /** "保存" only where the template allows drafts. */
  drafts?: 'by-template'
  /** The submission screen always follows, whatever the template says. */
  alwaysFlow?: boolean
  submit?: SubmitDefinition
  /** The screen that follows a filed record, where it isn't the list. `query` is the one that the form began with. */
  returnTo?: (record: Row, filed: { action: Action; query: Query }) => { path: string; query?: Row }
  /** The change form. Its heading is "修改" and the family's name. */
  edit?: {
    /** Reads the record by the query's `entityID`. */
    load?: Api
    /** Any other way to the record, such as a row in the query. */
    read?: (query: Query) => Row | undefined | Promise<Row | undefined>
    heading?: string
    fields?: Field[]
    /** The current user's company replaces the stored one. */
    company?: boolean
    /** "保存" stands there whatever the template says. */
    drafts?: 'always'
  }
  /**
   * Further lookups, each under the name that the user is told when it fails. What one gives is entered into the record.
   * They run as the form opens, and the record is sent without one only if the user agrees.
   */
  prepare?: Record<string, (record: Row, query: Query) => Promise<Row | undefined>>
  /** The last word on what is sent. */
  beforeSave?: (record: Row) => Row
}
