/*
 * Defines the bid opening result, with a ledger and details, and a combined step derived from it.
 * The second definition copies the first and replaces only the list and the pieces. A change to
 * the loader, key or task of `SectionOpenResult` therefore reaches both, while a change to its
 * lines stays with the first.
 */
import { cut, dateTime, day, family, wan, type Cell } from '@/records'
import { getSecOpenResultList } from '@/server/api/bidding'
import { getSecOpenResultById } from '../api'
import { evaluationMethod, projectNames } from '../values'
import { handOver, ledger, tenderedSection } from './step'

/**
 * Takes field names, not values. One line shows the start day, then ` ~` and a line break, then
 * the end day.
 */
const period = (label: string, start: string, end: string): Cell => [label, start, day, { and: [' ~\n', end, day] }]

/**
 * The agency's name falls back to `orProcurementAgency` when it is empty. `tenderedSection`
 * already begins with the project names, so they aren't listed again in the details.
 */
export const SectionOpenResult = family({
  directory: 'pageK/SectionManage/SectionOpenResultAccount',
  name: '开标结果',
  key: 'orId',
  list: ledger({
    load: getSecOpenResultList,
    filter: { secFlowState: '7' },
    lines: [
      ['工程名称：', 'secName'],
      ['采购服务机构：', (row) => row.orProcurementAgencyName || row.orProcurementAgency],
      ['计划评标时间：', 'orOpenDate', cut(10)],
      ['开标地点：', 'orPlaceBidOpening'],
      ['创建时间：', 'orCreateTime', dateTime],
      ['创建人：', 'orCreateUname'],
    ],
  }),
  details: {
    load: getSecOpenResultById,
    pieces: [
      ...tenderedSection,
      ['公告平台', 'orBulletinPlatform'],
      period('公告时间', 'orBulletinStart', 'orBulletinEnd'),
      ['开标时间/报价截止时间', 'orOpenDate', dateTime],
      ['报名人数', 'orApplyNum'],
      ['有效报价人数', 'orValidQuote'],
      ['第一候选人', 'orCandidateOne'],
      ['报价(万元)', 'orQuoteOne', wan('0')],
      ['第二候选人', 'orCandidateTwo'],
      ['报价(万元)', 'orQuoteTwo', wan('0')],
      ['第三候选人', 'orCandidateThree'],
      ['报价(万元)', 'orQuoteThree', wan('0')],
      period('采购结果公告时间', 'orBulletinResStart', 'orBulletinResEnd'),
    ],
    task: handOver('开标结果', 'SectionOpenResultAccount'),
  },
})

/** Bid opening and evaluation as one step, stored as an opening result. Only the hub shows it. */
export const SectionEvalReport_Bj = family({
  ...SectionOpenResult,
  list: undefined,
  details: {
    ...SectionOpenResult.details!,
    pieces: [
      projectNames,
      ['采购项目名称', 'secName'],
      ['采购服务机构', 'orProcurementAgencyName'],
      ['评标方法', 'orBidMethod', evaluationMethod],
      ['开标地点', 'orPlaceBidOpening'],
      ['开评标开始时间', 'orBidStart', day],
      ['开评标结束时间', 'orBidEnd', day],
    ],
  },
})
