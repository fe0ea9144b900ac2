import { biddingMethod, cut, each, family, suffix, text, wan } from '@/records'
import { getQeReportByQerId, getSecBidderEliminationById, getSecBidSecurityById, getSecQeGroupByQegId } from '../api'
import { projectNames } from '../values'
import { handOver, tenderDay } from './step'

// The steps that decide which bidders are admitted.

export const SectionQeGroup = family({
  directory: 'pageK/SectionManage/SectionQeGroup',
  name: '资格审查小组',
  key: 'qegId',
  details: {
    file: 'SectionQeGroupDetail',
    load: getSecQeGroupByQegId,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      ['招标单位', 'nBiddingAgencyName'],
      ['招标方式', 'nBiddingType', biddingMethod],
      ['招标范围', 'nScope'],
      {
        kind: 'cards',
        heading: '资格审查小组',
        rows: 'sqGroupDtls',
        label: '姓名：',
        title: 'qegdUname',
        lines: [['所属单位：', 'qegdCompanyName']],
      },
      ['备注', 'qegRemark'],
    ],
    task: handOver('资格审查小组', 'SectionQeGroup'),
  },
})

export const SectionQeReport = family({
  directory: 'pageK/SectionManage/SectionQeReport',
  name: '资格审查报告',
  key: 'qerId',
  details: {
    file: 'SectionQeReportDetail',
    load: getQeReportByQerId,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      ['资格审查委员会组成', each('sqGroupDtls', 'qegdUname')],
      ['投标人数', 'qerBidderNum', suffix('家', text, '0家')],
      ['资审时间', 'qerDate', cut(10)],
      ['通过资格审查投标人数量', 'qerBidderNumAdopt', suffix('家', text, '0家')],
      ['资审情况及结果', 'qerResult'],
      { kind: 'files', label: '资审报告', relation: 'qerReport' },
      ['备注', 'qerRemark'],
    ],
    task: handOver('资格审查报告', 'SectionQeReport'),
  },
})

export const SectionBidSecurity = family({
  directory: 'pageK/SectionManage/SectionBidSecurity',
  name: '投标保证金',
  key: 'sbsId',
  details: {
    file: 'SectionBidSecurityDetail',
    load: getSecBidSecurityById,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      ['标题', 'sbsTitle'],
      ['累计缴纳企业数量', 'sbsNumberEnterprises'],
      ['累计缴纳保证金总额(万元)', 'sbsCumulativePaymentAmount', wan('0')],
      ['备注', 'sbsRemarks'],
    ],
    task: handOver('投标保证金', 'SectionBidSecurity'),
  },
})

const bidders = suffix('家', text, '家')

export const SectionBidderElimination = family({
  directory: 'pageK/SectionManage/SectionBidderElimination',
  name: '过多人淘汰',
  key: 'sbeId',
  details: {
    file: 'SectionBidderEliminationDetail',
    load: getSecBidderEliminationById,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      tenderDay,
      ['招标金额(万元)', 'nAmount', wan('0')],
      ['招标范围', 'nScope'],
      ['投标人数量', 'sbeNumberBidders', bidders],
      ['通过资格审查数量', 'sbeNumberQualified', bidders],
      ['进入评标环节投标人数', 'sbeNumberBidLinks', bidders],
      { kind: 'files', label: '投标情况汇总表', relation: 'sbeBidSummaryFile' },
      { kind: 'files', label: '入围家数Q值截图', relation: 'sbeNumberFinalists' },
    ],
    task: handOver('过多人淘汰', 'SectionBidderElimination'),
  },
})
