/*
 * Builds the ledgers of the bidding stages, each with a searchable list and details but no form.
 * Every ledger goes through `step`, which supplies the directory, search request, title and
 * project lines, so an entry states just its folder, key, loader, filter and own cells. Labels are
 * written without a colon, because `step` sends the card lines through `withColons` and uses the
 * details as they are. The details are handed the list row, and the scheme ledger alone loads a
 * further record. Helpers stay unexported, since the area's index takes each export of this module
 * for a ledger.
 */
import {
  amount,
  biddingMethod,
  contractType,
  cut,
  dateTime,
  dictionary,
  each,
  emptyOnNext,
  family,
  keptAmount,
  withColons,
  yesNo01,
  type Cell,
  type Family,
  type ListDefinition,
  type Row,
} from '@/records'
import {
  getSecAnswerQuestionList,
  getSecDeterminResultList,
  getSecDocumentList,
  getSecInfoById,
  getSecInfoListNoAuth,
  getSecNoticeList,
  getSecOpenResultList,
  getWinNoticeList,
} from '@/server/api/bidding'
import { getControlPriceList, getQeReportList, getSecBiddingSchemeList, getSecBidSecurityList } from './api'

/**
 * Shared by the tender documents and the award results, so that both name an award method from the
 * same dictionary.
 */
const awardMethod = dictionary('Tarvex_DBFS')
/**
 * A section can belong to several projects, so the names are read from the entries of
 * `secProjects` and not from one field of the row.
 */
const projects = each('secProjects', 'pName')

/**
 * `folder` is only the last part of the directory: 'SectionInfoAccount' becomes
 * 'pageE/Statistic/BiddingAccount/SectionInfoAccount'. `load` and `filter` reach the list
 * unchanged. `also` names further records to load for the details and may be left out.
 */
interface Step extends Pick<Family, 'name' | 'key'>, Pick<ListDefinition, 'load' | 'filter'> {
  folder: string
  card: Cell[]
  details: Cell[]
  /** The field for "项目名称" in the details. By default that line lists the section's projects. */
  project?: string
  also?: NonNullable<Family['details']>['also']
}

/** Card and details begin with the section and its projects; `card` and `details` are the lines that follow. */
const step = ({ folder, name, key, load, filter, card, details, project, also }: Step) =>
  family({
    directory: `pageE/Statistic/BiddingAccount/${folder}`,
    name,
    key,
    list: {
      load,
      filter,
      request: emptyOnNext('pName'),
      title: 'secName',
      lines: withColons([['项目名称', projects], ...card]),
    },
    details: { handed: 'row', also, pieces: [['项目名称', project ?? projects], ['工程名称', 'secName'], ...details] },
  })

/**
 * The field names are passed in because each kind of record has its own prefix, such as
 * `cpCreateTime` and `dCreateTime`. The labels and the time format stay the same everywhere.
 */
const created = (time: string, person: string): Cell[] => [
  ['创建时间', time, dateTime],
  ['创建人', person],
]

/**
 * The card of the plan ledger, and also the start of `wholeSection`. A line added here therefore
 * shows up in that card and in the details of both the plan and the scheme ledger.
 */
const section: Cell[] = [
  ['工程编号', 'secCode'],
  ['估算金额(元)', 'secMoney', amount],
  ['标段类型', 'secType', dictionary('Tarvex_BDLX')],
  ['招标方式', 'secBiddingType', biddingMethod],
  ['合同类型', 'secConType', contractType],
]
/**
 * Each field must be a plain property name. The scheme ledger uses these names as keys on the
 * section it loads, so a function in this place would find nothing there. It also carries over
 * just label, field and format, so a fourth element of a cell would be lost.
 */
const wholeSection: Cell[] = [
  ...section,
  ['开始时间', 'secStartTime', dateTime],
  ['结束时间', 'secEndTime', dateTime],
  ...created('secCreateTime', 'secCreateUname'),
]

/**
 * The row is itself a section here, so the details can read the fields of `wholeSection` from it
 * directly, without a second request.
 */
export const SectionInfoAccount = step({
  folder: 'SectionInfoAccount',
  name: '招标计划台账',
  key: 'secId',
  load: getSecInfoListNoAuth,
  filter: { secFlowState: 7 },
  card: section,
  details: wholeSection,
})

/**
 * Gives the request for the section of a scheme, or undefined when the row names no section. The
 * details read from the row itself as long as no `section` is present.
 */
function sectionOf(scheme: Row) {
  // `||` also passes over an empty string or 0. A row with `secId: ''` and `secProjects: [{ secId:
  // '8' }]` yields `{ secId: '8' }`. The optional chaining covers a missing or empty project list.
  const secId = scheme.secId || scheme.secProjects?.[0]?.secId
  return secId ? { secId } : undefined
}

/** The details show the scheme's section, which is loaded separately because the row holds only part of it. */
export const SectionBiddingSchemeAccount = step({
  folder: 'SectionBiddingSchemeAccount',
  name: '招标方案台账',
  key: 'bsId',
  load: getSecBiddingSchemeList,
  filter: { bsState: '7' },
  card: [
    ['项目总投资(元)', 'bsProjectInvestment', amount],
    ['年度计划资金下达额度', 'bsAnnualInvestment', amount],
    ['投资批复类型', 'bsApprovalType', dictionary('Tarvex_GSBFLX')],
    ['投资批复金额', 'bsApprovedAmount', amount],
    ['是否需要清标', 'bsWhetherStandard', yesNo01],
  ],
  also: [{ load: getSecInfoById, request: sectionOf, as: 'section' }],
  details: wholeSection.map(([label, field, format]) => [
    label,
    (row) => (row.section ?? row)[field as string],
    format,
  ]),
})

/**
 * The lines that card and details format alike. The economic indicator stays out because its
 * format differs between the two.
 */
const prices: Cell[] = [
  ['呈批类型', 'cpType'],
  ['编制单位', 'cpPreparedByName'],
  ['编制单位编制价', 'cpPreparedPrice', amount],
  ['建设单位审核造价', 'cpConstructPrice', amount],
]

/**
 * The economic indicator uses `amount` on the card but `keptAmount` in the details. Moving it into
 * `prices` would give both places the same format.
 */
export const SectionControlPriceAccount = step({
  folder: 'SectionControlPriceAccount',
  name: '招标控制价台账',
  key: 'cpId',
  load: getControlPriceList,
  filter: { cpState: '7' },
  card: [
    ...prices,
    ['总建筑面积经济指标', 'cpEconomicIndicator', amount],
    ['不可竞争费合计', 'cpNonCompetitive', amount],
  ],
  details: [
    ...prices,
    ['总建筑面积经济指标', 'cpEconomicIndicator', keptAmount],
    ['不可竞争费合计', 'cpNonCompetitive', amount],
    ...created('cpCreateTime', 'cpCreateUname'),
  ],
})

/**
 * The part that reads the same in card and details, including the labels.
 */
const terms: Cell[] = [
  ['定标方式', 'dDeterminType', awardMethod],
  ['计价模式', 'dPriceMode', dictionary('Tarvex_JJMS')],
  ['报价上限', 'dUpperLimit', amount],
  ['发布版', 'dRemark'],
]

/**
 * The amount line is written out twice because its label gains the unit (元) in the details. The
 * scope line stands before it in both, so it is repeated as well to keep the order.
 */
export const SectionDocumentAccount = step({
  folder: 'SectionDocumentAccount',
  name: '招标文件台账',
  key: 'dId',
  load: getSecDocumentList,
  filter: { dState: '7' },
  card: [['招标范围', 'dScope'], ['招标金额', 'dAmount', amount], ...terms],
  details: [
    ['招标范围', 'dScope'],
    ['招标金额(元)', 'dAmount', amount],
    ...terms,
    ...created('dCreateTime', 'dCreateUname'),
  ],
})

/**
 * Kept apart from `howToBid` so that the details can put the two planned dates between them, while
 * the card joins both groups directly.
 */
const tender: Cell[] = [
  ['招标代理单位', 'nBiddingAgencyNameHistory'],
  ['招标金额(元)', 'nAmount', amount],
  ['招标范围', 'nScope'],
]
const howToBid: Cell[] = [
  ['招标方式', 'nBiddingType', biddingMethod],
  ['资格审查方式', 'nQeType', dictionary('Tarvex_ZGSCFS')],
  ['联系人', 'nContact'],
  ['联系电话', 'nContacttel'],
]

/**
 * The order of the spreads is the order on the screen: tender, planned dates, way of bidding,
 * creation. The card leaves out the dates and the creation lines.
 */
export const SectionNoticeAccount = step({
  folder: 'SectionNoticeAccount',
  name: '招标公告台账',
  key: 'nId',
  load: getSecNoticeList,
  filter: { nState: 7 },
  card: [...tender, ...howToBid],
  details: [
    ...tender,
    ['公告计划发布时间', 'nPlandate', dateTime],
    ['计划截标时间', 'nPlanenddate', dateTime],
    ...howToBid,
    ...created('nCreateTime', 'nCreateUname'),
  ],
})

const clarification: Cell[] = [
  ['答疑澄清标题', 'aqTitle'],
  ['对文件澄清修改的主要内容', 'aqContent'],
  ['变更澄清文件类型', 'aqDocType', dictionary('Tarvex_CQWJLX')],
  ['变更澄清事项类型', 'aqItemType'],
]

export const SectionAnswerQuestionAccount = step({
  folder: 'SectionAnswerQuestionAccount',
  name: '答疑补疑台账',
  key: 'aqId',
  load: getSecAnswerQuestionList,
  filter: { aqState: '7' },
  card: clarification,
  details: [...clarification, ...created('aqCreateTime', 'aqCreateUname')],
})

/**
 * The committee is a list inside the row, so its members' names are gathered from `sqGroupDtls`.
 * The other lines read single fields of the report.
 */
const examination: Cell[] = [
  ['资格审查委员会组成', each('sqGroupDtls', 'qegdUname')],
  ['投标人数', 'qerBidderNum'],
  ['资审时间', 'qerDate', dateTime],
  ['通过资格审查投标人数量', 'qerBidderNumAdopt'],
  ['资审情况及结果', 'qerResult'],
]

export const SectionQeReportAccount = step({
  folder: 'SectionQeReportAccount',
  name: '资格审查报告台账',
  key: 'qerId',
  load: getQeReportList,
  filter: { secFlowState: 7 },
  card: examination,
  details: [...examination, ...created('qerCreateTime', 'qerCreateUname')],
})

/**
 * The card takes the project names from `secProjects`, but the details read `pName` of the row, as
 * `project` overrides the default of `step`. The planned evaluation time is formatted by `cut(19)`
 * on the card and by `dateTime` in the details, so the lines cannot share one array.
 */
export const SectionOpenResultAccount = step({
  folder: 'SectionOpenResultAccount',
  name: '开标结果台账',
  key: 'orId',
  load: getSecOpenResultList,
  filter: { secFlowState: 7 },
  card: [
    ['采购服务机构', 'orProcurementAgencyName'],
    ['计划评标时间', 'orOpenDate', cut(19)],
    ['开标地点', 'orPlaceBidOpening'],
    ...created('orCreateTime', 'orCreateUname'),
  ],
  project: 'pName',
  details: [
    ['采购服务机构', 'orProcurementAgencyName'],
    ['计划评标时间', 'orOpenDate', dateTime],
    ['开标地点', 'orPlaceBidOpening'],
    ...created('orCreateTime', 'orCreateUname'),
  ],
})

/**
 * Separate from `award` because the details insert the award date right after this line.
 */
const awardType: Cell = ['定标类型', 'drCalibrationType', dictionary('Tarvex_DBLX')]
const award: Cell[] = [
  ['定标方式', 'drCalibrationMode', awardMethod],
  ['候选人数', 'drNumberVacancies'],
  ['中标单位', 'drBidWinnerNameHistory'],
  ['备注', 'drRemark'],
  ...created('drCreateTime', 'drCreateUname'),
]

/**
 * The card runs from the award type straight into `award`. The details add `drCalibrationDate` in
 * between and take the project from `pName`.
 */
export const SectionDeterminResultAccount = step({
  folder: 'SectionDeterminResultAccount',
  name: '定标结果台账',
  key: 'drId',
  load: getSecDeterminResultList,
  filter: { secFlowState: 7 },
  card: [awardType, ...award],
  project: 'pName',
  details: [awardType, ['定标日期', 'drCalibrationDate', dateTime], ...award],
})

/**
 * A notice can name several winning companies, so the names come from the entries of
 * `secWinUnits`.
 */
const winners: Cell = ['中标单位', each('secWinUnits', 'wuCompanyName')]

/**
 * The winners lead the card but follow the amount in the details. That is why the lines are listed
 * separately and just the `winners` cell is shared.
 */
export const SectionWinNoticeAccount = step({
  folder: 'SectionWinNoticeAccount',
  name: '中标通知书台账',
  key: 'wnId',
  load: getWinNoticeList,
  filter: { secFlowState: 7 },
  card: [winners, ['中标金额(元)', 'wnAmount', amount], ['下浮率', 'wnLower'], ['呈批说明', 'wnRemark']],
  details: [
    ['中标金额(元)', 'wnAmount', amount],
    winners,
    ['下浮率', 'wnLower'],
    ['呈批说明', 'wnRemark'],
    // The row has no field for this, so the line stays empty.
    ['是否有《主要项目管理人员汇总表》', () => ''],
    ['单位类型', 'secBiddingType', dictionary('Tarvex_DWLX')],
    ...created('wnCreateTime', 'wnCreateUname'),
  ],
})

/**
 * One array can serve both places, because `step` adds the colons for the card without touching
 * the details.
 */
const security: Cell[] = [
  ['标题', 'sbsTitle'],
  ['累计缴纳企业数量', 'sbsNumberEnterprises'],
  ['累计缴纳保证金总额(元)', 'sbsCumulativePaymentAmount', amount],
  ['备注', 'sbsRemarks'],
  ...created('sbsCreateTime', 'sbsCreateUname'),
]

/**
 * Card and details differ only in the project line: the card lists the names in `secProjects`, and
 * the details show `pName`.
 */
export const SectionBidSecurityAccount = step({
  folder: 'SectionBidSecurityAccount',
  name: '投标保证金台账',
  key: 'sbsId',
  load: getSecBidSecurityList,
  filter: { secFlowState: 7 },
  card: security,
  project: 'pName',
  details: security,
})
