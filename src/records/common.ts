import type { Field } from './form/field'
import { dictionary, written } from './formats'
import type { Cell, Format, Row } from './types'

// Formats and helpers that the families of many areas share.

export const projectType = dictionary('Tarvex_XMLX', '01', '02')
export const projectStage = dictionary('Tarvex_XMJD')
export const fundingSource = dictionary('Tarvex_XMZJLY')
export const biddingMethod = dictionary('Tarvex_ZBFS')

const anyContractType = dictionary('Tarvex_HTLX', '01', '02', '03', '04', '05', '06', '07', '99')

/** A contract's type. A code may stand in several branches of the dictionary, so the given ones come first. */
export function contractTypeIn(...branches: string[]): Format {
  const usual = dictionary('Tarvex_HTLX', ...branches)
  return written((...given) => usual(...given) || anyContractType(...given), usual.kind, usual)
}
export const contractType = contractTypeIn('01', '02', '03')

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
