import type { Field } from './form/field'
import { dictionary } from './formats'
import type { Cell, Row } from './types'

// Formats and helpers that the families of many areas share.

export const projectType = dictionary('Tarvex_XMLX', '01', '02')
export const projectStage = dictionary('Tarvex_XMJD')
export const fundingSource = dictionary('Tarvex_XMZJLY')
export const biddingMethod = dictionary('Tarvex_ZBFS')
export const contractType = dictionary('Tarvex_HTLX', '01', '02', '03')

/** Adds "：" to each label, so that the lines of details can be reused on a card. */
export const withColons = (lines: Cell[]): Cell[] => lines.map(([label, ...rest]) => [`${label}：`, ...rest])

/** Makes every label end in "：", as some change forms have them. */
export const fieldsWithColons = (fields: Field[]): Field[] =>
  fields.map((field) => ('label' in field ? { ...field, label: field.label.replace(/[:：]?$/, '：') } : field))

/** Lines that show a label and never a value, because the server has no field for them. */
export const unfilled = (...labels: string[]) => labels.map((label): Cell => [label, () => ''])

/** Generic fields, such as paging, that the server's records share. Some forms send them with a new record. */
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
