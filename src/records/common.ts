import type { Field } from './form/field'
import { dictionary } from './formats'
import type { Cell, Row } from './types'

// What the records of many areas have in common.

export const projectType = dictionary('Tarvex_XMLX', '01', '02')
export const projectStage = dictionary('Tarvex_XMJD')
export const fundingSource = dictionary('Tarvex_XMZJLY')
export const biddingMethod = dictionary('Tarvex_ZBFS')
export const contractType = dictionary('Tarvex_HTLX', '01', '02', '03')

/** Lines of the details as a card writes them. */
export const withColons = (lines: Cell[]): Cell[] => lines.map(([label, ...rest]) => [`${label}：`, ...rest])

/** Fields as some change forms have them: a colon ends each label. */
export const fieldsWithColons = (fields: Field[]): Field[] =>
  fields.map((field) => ('label' in field ? { ...field, label: field.label.replace(/[:：]?$/, '：') } : field))

/** Labels for which the server has no values. */
export const unfilled = (...labels: string[]) => labels.map((label): Cell => [label, () => ''])

/** The members that the server's records inherit from its requests, as some new records name them. */
export const requestMembers: Row = {
  apiName: null,
  version: null,
  page: 0,
  size: 0,
  pageStart: 0,
  sortFiled: null,
  sortSideFiled: null,
  sortType: null,
  fileCode: null,
  constructionControl: null,
  constructionUnit: null,
  departments: null,
}
