import { amount, dictionary, fundingSource, map, orStored, region, type Piece } from '@/records'

// Formats and cards that several editions of the project share.

/** The top level ('') comes last, so that its name wins if a subtype has the same code. */
export const mainType = dictionary('Tarvex_XMLX', '01', '02', '')
export const implementation = dictionary('Tarvex_SSZT')
export const majorType = orStored(dictionary('Tarvex_ZDXMLB'))
export const place = orStored(region)
export const hasOrNot = orStored(map({ true: '有', 1: '有', false: '无', 0: '无' }))
/** In these two formats null means no. A missing field, or any other value, shows nothing. */
export const inUse = map({ 1: '可用', null: '禁用' })
export const flag = map({ true: '是', null: '否' })
export const unit = map({ '01': '平方米', '02': '立方米', '03': '千米', '04': '点位' })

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
