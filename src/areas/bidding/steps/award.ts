import { biddingMethod, cut, dateTime, dictionary, family } from '@/records'
import { getSecDeterminResultList } from '@/server/api/bidding'
import { getSecCalibrationSchemeById, getSecDeterminResultById } from '../api'
import { awardMethod, projectNames } from '../values'
import { handOver, ledger, tenderDay } from './step'

export const SectionCalibrationScheme = family({
  directory: 'pageK/SectionManage/SectionCalibrationScheme',
  name: '定标方案',
  key: 'scsId',
  details: {
    file: 'SectionCalibrationSchemeDetail',
    load: getSecCalibrationSchemeById,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      ['招标方式', 'secBiddingType', biddingMethod],
      tenderDay,
      // The record holds no award method, so this line stays empty.
      ['定标方式', () => ''],
      ['截标时间', 'scsBidClosingTime', cut(10)],
      ['招标范围', 'dScope'],
      ['呈批说明', 'scsApprovalDescription'],
      { kind: 'files', label: '会议纪要', relation: 'scsMinutesMeeting' },
      { kind: 'files', label: '定标准备工作方案', relation: 'scsCalibrationScheme' },
    ],
    task: handOver('定标方案', 'SectionCalibrationScheme'),
  },
})

const task = handOver('定标', 'SectionDeterminResultAccount')

export const SectionDeterminResult = family({
  directory: 'pageK/SectionManage/SectionDeterminResultAccount',
  name: '定标',
  key: 'drId',
  list: ledger({
    load: getSecDeterminResultList,
    filter: { secFlowState: '7' },
    lines: [
      ['工程名称：', 'secName'],
      ['定标类型：', 'drCalibrationType', dictionary('Tarvex_DBLX')],
      ['定标日期：', 'drCalibrationDate', cut(10)],
      ['定标方式：', 'drCalibrationMode', awardMethod],
      ['候选人数：', 'drNumberVacancies'],
      ['中标单位：', 'drBidWinnerName'],
      ['备注：', 'drRemark'],
      ['创建时间：', 'drCreateTime', dateTime],
      ['创建人：', 'drCreateUname'],
    ],
  }),
  details: {
    load: getSecDeterminResultById,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      ['定标日期', 'drCalibrationDate', cut(10)],
      ['中标单位', 'drBidWinnerName'],
      ['备注', 'drRemark'],
    ],
    task,
  },
})

/** The Beijing edition, in which several companies can win. */
export const SectionDeterminResult_Bj = family({
  directory: 'pageK/SectionManage/SectionDeterminResultAccount_BJ',
  name: '定标',
  key: 'drId',
  details: {
    file: 'details',
    load: getSecDeterminResultById,
    pieces: [
      projectNames,
      ['采购项目名称', 'secName'],
      ['定标日期', 'drCalibrationDate', cut(10)],
      { kind: 'cards', heading: '中标单位名称', rows: 'secDeterminCpys', lines: [['中标单位名称：', 'sdcUnit']] },
      ['备注', 'drRemark'],
    ],
    task,
  },
})
