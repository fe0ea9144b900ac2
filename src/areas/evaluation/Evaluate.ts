/*
 * Describes the 考核评分 records as a list, sorted by creation time in descending order, and a details
 * view with its approval task. Besides plain fields, the details use functions of the row for text
 * that no single field holds, and cards for the scored items nested in `peInfoDetails`. There is
 * no form.
 */
import { amount, contractType, cut, dateTime, family, yesNo01, type Row } from '@/records'
import { periodText } from '@/ui/date'
import { getPeInfoByPeId, getPeInfoList } from './api'
import { scoredItem } from './values'

/**
 * Year 2024 and quarter 2 give `2024年2季度`. A missing part becomes an empty string, so the words
 * `undefined` or `null` don't appear, but the units 年 and 季度 stay.
 */
const period = (row: Row) => `${row.peYear || ''}年${row.peQuarter || ''}季度`
/**
 * Takes the whole row because the term needs two fields, the contract's start and end dates.
 */
const term = (row: Row) => periodText(row.peConStartDate, row.peConEndDate, '~')

/**
 * 考核评分表 is a constant: its function ignores the row and gives the same text for every record. 手机号
 * appears twice, first for the project manager and then for the company's principal, so keep each
 * below its person.
 */
export const Evaluate = family({
  directory: 'pageE/PerformanceEvaluationManage/Evaluate',
  name: '考核评分',
  key: 'peId',
  list: {
    load: getPeInfoList,
    filter: { sortFiled: 'peCreateTime', sortType: 'desc' },
    search: 'peCompanyName',
    placeholder: '搜索乙方单位',
    title: 'peUnitName',
    lines: [
      ['项目名称：', 'pName'],
      ['合同名称：', 'conName'],
      ['乙方单位：', 'peCompanyName'],
      ['合同类型：', 'conType', contractType],
      ['合同金额(元)：', 'conMoneyTotal', amount],
      ['项目经理：', 'pePm'],
      ['年度：', 'peYear'],
      ['考核时间：', 'peDate', cut(10)],
      ['项目组评分：', 'peTeamScore'],
      ['创建时间：', 'peCreateTime', dateTime],
    ],
    state: 'peFlowState',
  },
  details: {
    load: getPeInfoByPeId,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['合同金额(元)', 'conMoneyTotal', amount],
      ['合同类型', 'conType', contractType],
      ['合同编码', 'conCode'],
      ['项目经理', 'pePm'],
      ['手机号', 'pePmTel'],
      ['身份证号码', 'pePmId'],
      ['企业负责人', 'peComPrincipal'],
      ['手机号', 'peComPrincipalTel'],
      ['履约单位', 'peCompanyName'],
      ['考核类型', 'peType'],
      ['考核时间', 'peDate', cut(10)],
      ['年度', period],
      ['合同起止时间', term],
      ['是否有行政主管单位处罚记录', 'peAdministrativeSanction', yesNo01],
      ['是否有信访情况未处理', 'pePetitionRecord', yesNo01],
      ['评价单位', 'peUnitName'],
      ['评价人员', 'peNames'],
      ['考核评分表', () => '施工合同评价表'],
      ['项目组评分', 'peTeamScore'],
      ['会议时间', 'peTeamMeetingTime', cut(10)],
      ['评价意见', 'peTeamOpinion'],
      { kind: 'cards', heading: '考核评分明细', rows: 'peInfoDetails', title: 'pedType', lines: scoredItem },
    ],
    task: { taskname: '考核评分', templatecode: 'Evaluate', projectid: 'pId', solutionid: null },
  },
})
