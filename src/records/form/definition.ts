import type { Api } from '@/server/request'
import type { SubmitDefinition } from '../submission/definition'
import type { Row } from '../types'
import type { Field } from './input'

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
