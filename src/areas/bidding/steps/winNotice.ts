/*
 * Defines the award notice, with a ledger and details. Both screens get the winning company
 * through `winner`, so they name the same one for the same data. The ledger asks for the user's
 * own notices when it opens and for everybody's on a search. The details add a card for each
 * listed member of the winner's project staff.
 */
import {
  amount,
  amountOrZero,
  cut,
  dateTime,
  dictionary,
  family,
  map,
  oneIsYes,
  wan,
  yesNo01,
  type Row,
} from '@/records'
import { getWinNoticeList } from '@/server/api/bidding'
import { getWinNoticeByWnId } from '../api'
import { awardMethod, pricingMethod, projectNames } from '../values'
import { handOver, ledger, searchingAll } from './step'

/**
 * Takes only the first unit: with companies A and B in `secWinUnits`, both screens show A. A
 * missing or empty array gives undefined instead of an error.
 */
const winner = (row: Row) => row.secWinUnits?.[0]?.wuCompanyName

/**
 * The units differ within the details: `dAmount` is converted to units of ten thousand yuan, while
 * `wnAmount` stays in yuan. Keep each label in step with its format.
 */
export const SectionWinNotice = family({
  directory: 'pageK/SectionManage/SectionWinNoticeAccount',
  name: '中标通知',
  key: 'wnId',
  list: ledger({
    load: getWinNoticeList,
    filter: { secFlowState: '7' },
    request: searchingAll(),
    placeholder: '输入工程名称',
    lines: [
      ['工程名称：', 'secName'],
      ['中标单位：', winner],
      ['中标金额(元)：', 'wnAmount', amount],
      ['呈批说明：', 'wnRemark'],
      ['是否有《主要项目管理人员汇总表》：', 'wnManagePerson', yesNo01],
      ['单位类型：', 'wnCType', dictionary('Tarvex_DWLB', 'Tarvex_SGZCB', 'Tarvex_SJDW')],
      ['创建时间：', 'wnCreateTime', dateTime],
      ['创建人：', 'wnCreateUname'],
    ],
  }),
  details: {
    load: getWinNoticeByWnId,
    pieces: [
      projectNames,
      ['工程名称', 'secName'],
      pricingMethod,
      ['招标金额(万元)', 'dAmount', wan('0')],
      ['定标方式', 'secBiddingType', awardMethod],
      ['招标范围', 'dScope'],
      ['中标单位', winner],
      ['中标金额(元)', 'wnAmount', amountOrZero],
      ['呈批说明', 'wnRemark'],
      {
        kind: 'cards',
        heading: '主要项目管理人员汇总表',
        rows: 'secWinUnitMembers',
        label: '姓名：',
        title: 'wumName',
        lines: [
          ['手机号：', 'wumMobilePhone'],
          ['是否境外人员：', 'wumOutland', oneIsYes],
          ['社保号：', 'wumSocialSecurityNum'],
          ['拟在本项目任职：', 'wumPosition'],
          ['职位编码：', 'wumPositionCode'],
          ['学历：', 'wumEducation'],
          ['职称：', 'wumTitle'],
          ['证书名称资格等级：', 'wumCertificateLevel'],
          ['证书号：', 'wumCertificateNum'],
          ['身份证号/护照号：', 'wumIdCard'],
          ['考勤开始时间：', 'wumCheckOnDate', cut(10)],
          ['清标&答辩：', 'wumDefence', map({ 0: '未参与清标', 1: '参与答辩', 2: '参与清标但未参与答辩' })],
          ['备注：', 'wumRemark'],
        ],
      },
    ],
    task: handOver('中标通知', 'SectionWinNoticeAccount'),
  },
})
