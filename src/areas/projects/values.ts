import { amount, dictionary, fundingSource, map, written, type Piece } from '@/records'

// How the project record's values read in several editions.

/** The type's own name wins over those of its kinds. */
export const mainType = dictionary('Tarvex_XMLX', '01', '02', '')
export const implementation = dictionary('Tarvex_SSZT')
/** Null is an answer here; a missing value or any other shows nothing. */
export const inUse = map({ 1: '可用', null: '禁用' })
export const flag = map({ true: '是', null: '否' })
export const unit = map({ '01': '平方米', '02': '立方米', '03': '千米', '04': '点位' })

/** A date whose stored text is shown whole. */
export const wholeDate = written((value) => String(value || ''), 'dateTime')

export const fundCards: Piece = {
  kind: 'cards',
  rows: 'proSourcesFunds',
  title: () => '资金来源',
  lines: [
    ['来源：', 'fsCode', fundingSource],
    ['金额(元)：', 'fsMoney', amount],
  ],
}

export const areaCards: Piece = {
  kind: 'cards',
  rows: 'proConstructionAreaDtls',
  title: () => '建筑面积详情',
  lines: [
    ['名称：', 'catName'],
    ['面积(㎡)：', 'catArea'],
  ],
}
