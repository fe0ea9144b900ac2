import { store } from '@/phone/store'
import { biddingMethod, contractType, cut, dictionary, each, map, type Cell, type Row } from '@/records'

// Formats and lines that the bidding records share.

export const sectionType = dictionary('Tarvex_BDLX')
export const organisingForm = dictionary('Tarvex_ZZXS')
export const evaluationMethod = dictionary('Tarvex_PBFS')
export const awardMethod = dictionary('Tarvex_DBFS')
export const qualificationMethod = dictionary('Tarvex_ZGSCFS')

export const firstProject = (row: Row) => row.secProjects?.[0]?.pName
export const projectNames: Cell = ['项目名称', each('secProjects', 'pName')]
export const pricingMethod: Cell = ['计价方式', 'secPricingMethod', map({ money: '金额' }, '其他')]

/** The lines for the terms of a section's tender: its scope, method and dates. */
export const sectionTerms: Cell[] = [
  ['标段类型', 'secType', sectionType],
  ['招标方式', 'secBiddingType', biddingMethod],
  ['合同类型', 'secConType', contractType],
  ['年度', 'secYear'],
  ['开始时间', 'secStartTime', cut(10)],
  ['结束时间', 'secEndTime', cut(10)],
  ['招标人', 'tendereeName'],
  ['工程特征', 'secFeatures'],
  ['采购范围', 'secPlace'],
  ['资质要求', 'secScale'],
]

/** Adds the logged-in user's id to a list request. */
export const asUser = (body: Row): Row => ({ ...body, uId: store.get('userID') })
