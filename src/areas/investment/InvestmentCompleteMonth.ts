/*
 * Builds two families of screens for monthly investment reports from one `layout`, whose `code`
 * sets both the directory and the task's `templatecode`. Each family loads a list of reports and,
 * by `icmId`, one report for the details. The details open with twelve plan panels read by
 * position from the row's `invMonthlySchedules`, and the report's own figures follow. Several
 * labels and two headings are functions of the row, because they name the reported year or month.
 */
import {
  amount,
  dateTime,
  family,
  kept,
  searchedAlone,
  wan,
  written,
  yesNo01,
  type Cell,
  type Piece,
  type Row,
} from '@/records'
import { getInvCompleteMonthByIcmId, getInvCompleteMonthList } from './api'
import { inYearOf, keptWan, ofMonth } from './values'

/**
 * The test is on the whole row, not on the month's value. A report without `invMonthlySchedules`
 * shows "0.00" in all twelve panels, while an empty array still counts as present and leaves the
 * missing value to `wan()`.
 */
const planned = written((value, row, env) => (row.invMonthlySchedules ? wan()(value, row, env) : '0.00'), 'wan', {
  amount: true,
})

/**
 * `index` counts from 0, so 2 reads the third schedule and fills the panel titled "3月". The
 * progress text has no "0.00" fallback.
 */
const month = (index: number): Cell[] => [
  ['计划投资额(万元)', ofMonth(index, 'imsPlannedInv'), planned],
  ['计划支付额(万元)', ofMonth(index, 'imsPlannedPay'), planned],
  ['形象进度', ofMonth(index, 'imsImgProgress')],
]

/**
 * For 2024, `year` is "2024年", so a template that starts with `${year}度` reads "2024年度". The 年 is
 * already included and must not be repeated in a template.
 */
const inYear = inYearOf('icmReportingYear')
/**
 * Month 3 gives "3月份". An empty, missing or zero month gives "本月份".
 */
const monthOf = ({ icmReportingMonth }: Row) => `${icmReportingMonth || '本'}月份`

/**
 * Wraps the heading in a `made` piece, since its text depends on the loaded row. For month 3,
 * "财务支出组成" becomes "3月份财务支出组成".
 */
const headingOfMonth = (text: string): Piece => ({
  kind: 'made',
  pieces: (row) => [{ kind: 'heading', text: monthOf(row) + text }],
})

/** Two editions show the same reports and differ only in their flow. */
const layout = (code: string) =>
  family({
    directory: `pageA/InvestmentControl/${code}`,
    name: '月度计划',
    key: 'icmId',
    list: {
      load: getInvCompleteMonthList,
      search: 'pName',
      request: searchedAlone('pName'),
      distinct: 'icmId',
      title: 'pName',
      lines: [
        ['填报单位：', 'icmDName'],
        ['年度：', 'icmReportingYear'],
        ['月度：', 'icmReportingMonth'],
        ['月完成投资(万元)：', 'icmMonthlyInvestment', wan()],
        ['填报时间：', 'icmCreateTime', dateTime],
        ['填报人：', 'icmCreateUname'],
      ],
      state: 'icmState',
    },
    details: {
      load: getInvCompleteMonthByIcmId,
      pieces: [
        { kind: 'heading', text: '投资计划' },
        {
          kind: 'panels',
          panels: Array.from({ length: 12 }, (_, index) => ({ title: `${index + 1}月`, pieces: month(index) })),
        },
        { kind: 'heading', text: '月度计划' },
        ['项目名称', 'pName'],
        ['填报单位', 'icmDName'],
        ['申报月份', (row) => `${row.icmReportingYear || ''}年${row.icmReportingMonth || ''}月`],
        ['概算总投资(万元)', 'ipvBudgetTotal', keptWan],
        [inYear((year) => `${year}计划投资(万元)`), 'ipvPlannedInvestment', keptWan],
        [(row) => `${monthOf(row)}完成投资(万元)`, 'icmMonthlyInvestment', keptWan],
        ['月度完成比例(%)', 'icmMonthlyProportion', kept],
        [inYear((year) => `${year}度累计完成投资(万元)`), 'icmAnnualInvestment', keptWan],
        [inYear((year) => `${year}度累计完成占比(%)`), 'icmAnnualProportion'],
        ['累计完成概算投资(万元)', 'icmBudgetInvestment', keptWan],
        ['概算投资完成比例(%)', 'icmBudgetProportion', kept],
        ['工程形象进度', 'icmImgProgress'],
        ['是否完成', 'icmCompleted', yesNo01],
        ['建议推进的措施', 'icmMeasures'],
        { kind: 'files', label: '图片', relation: 'icmImg' },
        ['创建人', 'icmCreateUname'],
        ['创建时间', 'icmCreateTime', dateTime],
        headingOfMonth('形象进度投资组成'),
        ['土地投资金额', 'icmLanInvAmt', amount],
        ['设备投资金额', 'icmDeviceInvAmt', amount],
        ['基建投资金额', 'icmInfrastructureInvAmt', amount],
        ['其他投资金额', 'icmOtherInvAmt', amount],
        ['形象进度', 'icmImageProgress'],
        headingOfMonth('财务支出组成'),
        ['土地支出金额', 'icmLanExpAmt', amount],
        ['设备支出金额', 'icmDeviceExpAmt', amount],
        ['基建支出金额', 'icmInfrastructureExpAmt', amount],
        ['财务支付组成', 'icmPayComposition'],
        ['获奖情况', 'icmAwards'],
        ['备注', 'icmRemark'],
        ['简要分析报告', 'icmAnalysisReport'],
        ['项目产值', 'icmOutputValue', amount],
        ['施工面积', 'icmConstructionArea'],
        ['新开工面积', 'icmNewConsArea'],
        ['人员数', 'icmPersonnelNum'],
        ['竣工价值', 'icmCompletionValue', amount],
        ['竣工面积', 'icmCompletedArea'],
      ],
      task: { taskname: '月完成情况', templatecode: code, projectid: 'pid', solutionid: null },
    },
  })

/**
 * The code is part of the screen's path and is also the task's `templatecode`, so changing the
 * string changes both.
 */
export const InvestmentCompleteMonth = layout('InvestmentCompleteMonth')
export const InvestmentCompleteMonthUpgrade = layout('InvestmentCompleteMonthUpgrade')
