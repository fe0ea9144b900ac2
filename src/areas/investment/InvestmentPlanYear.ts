/*
 * Describes the screens of the yearly investment plan: a searchable list, and details that load
 * one plan by `ipvId`. The details show the plan's yearly figures first, with labels that name the
 * declared year or the one before it. Twelve month panels follow, read by position from the row's
 * schedules, and a last panel holds the yearly totals. The yearly figures use `sixDecimals`, which
 * shows 0 as empty, while the totals use `keptWan`, which shows it as "0".
 */
import {
  amountOrZero,
  dateTime,
  day,
  dictionary,
  family,
  projectStage,
  projectType,
  searchedAlone,
  wan,
  type Cell,
} from '@/records'
import { getInvPlanYearByIpvId, getInvPlanYearList } from './api'
import { inYearOf, keptWan, ofMonth, sixDecimals } from './values'

/**
 * Four cells share the label "全年占比(%)", and each gives the share of the amount directly above it,
 * so the pairs must stay together when cells are moved. `index` also picks the column letter in
 * the panel's title: 0 gives "1月(D)" and 11 gives "12月(O)". If the plan has no schedule for a
 * month, the cells get undefined, which `wan('0')` and `amountOrZero` then handle.
 */
const month = (index: number): Cell[] => [
  ['计划完成投资(万元)', ofMonth(index, 'imsPlannedInv'), wan('0')],
  ['全年占比(%)', ofMonth(index, 'imsAnnualProportion'), amountOrZero],
  ['截止本月末累计计划完成投资(万元)', ofMonth(index, 'imsCumulativeInv'), wan('0')],
  ['全年占比(%)', ofMonth(index, 'imsCumulativeInvProportion'), amountOrZero],
  ['计划完成支付(万元)', ofMonth(index, 'imsPlannedPay'), wan('0')],
  ['全年占比(%)', ofMonth(index, 'imsPayProportion'), amountOrZero],
  ['截止本月末累计计划完成支付(万元)', ofMonth(index, 'imsCumulativePay'), wan('0')],
  ['全年占比(%)', ofMonth(index, 'imsCumulativePayProportion'), amountOrZero],
  ['形象进度', ofMonth(index, 'imsImgProgress')],
]

/**
 * For a plan declared for 2024, `year` is "2024年" and `last` is "2023年", so the label for
 * `ipvDoneLastYear` reads "截止2023年底完成投资(万元)". Without a year it reads "截止上年底完成投资(万元)".
 */
const inYear = inYearOf('ipvDeclareYear')

/** The labels copy a printed form, with its cell names such as "B1". */
export const InvestmentPlanYear = family({
  directory: 'pageA/InvestmentControl/InvestmentPlanYear',
  name: '年度投资计划',
  key: 'ipvId',
  list: {
    load: getInvPlanYearList,
    search: 'pName',
    request: searchedAlone('pName'),
    distinct: 'ipvId',
    title: 'pName',
    lines: [
      ['申报年份：', 'ipvDeclareYear'],
      ['填报单位：', 'ipvDName'],
      ['建设阶段：', 'ipvConstructionStage', projectStage],
      ['概算总投资(万元)：', 'ipvBudgetTotal', wan()],
      ['填报时间：', 'ipvCreateTime', day],
      ['填报人：', 'ipvCreateUname'],
    ],
    state: 'ipvState',
  },
  details: {
    load: getInvPlanYearByIpvId,
    pieces: [
      { kind: 'heading', text: '投资计划呈批' },
      ['项目名称', 'pName'],
      ['填报单位', 'ipvDName'],
      ['建设阶段', 'ipvConstructionStage', projectStage],
      ['概算总投资(万元)', 'ipvBudgetTotal', sixDecimals],
      ['项目类型', 'ipvPType', projectType],
      ['费用明细', 'ipvExpenseDetails', dictionary('Tarvex_FYMX')],
      ['申报年份', 'ipvDeclareYear'],
      [inYear((_, last) => `截止${last}底完成投资(万元)`), 'ipvDoneLastYear', sixDecimals],
      ['项目结转资金(A1)(万元)', 'ipvCarryOver', sixDecimals],
      [inYear((year) => `${year}已安排资金计划(万元)`), 'ipvScheduledPlan', sixDecimals],
      [inYear((year) => `${year}已下达资金计划(A2)(万元)`), 'ipvReleasedPlan', sixDecimals],
      ['资金总量(C1=A1+A2)(万元)', 'ipvTotalFunds', sixDecimals],
      [inYear((year) => `${year}计划完成投资(B1)(万元)`), 'ipvPlannedInvestment', sixDecimals],
      [inYear((year) => `${year}计划完成支付(B2)(万元)`), 'ipvPlannedPay', sixDecimals],
      [inYear((_, last) => `截止${last}项目累计支付金额(万元)`), 'ipvCumulativePay', sixDecimals],
      [inYear((_, last) => `${last}底工程形象进度`), 'ipvLImgProgress'],
      [inYear((year) => `${year}底工程形象进度`), 'ipvTImgProgress'],
      ['填报时间', 'ipvCreateTime', dateTime],
      ['填报人', 'ipvCreateUname'],
      { kind: 'heading', text: '月进度计划' },
      {
        kind: 'panels',
        panels: [
          ...[...'DEFGHIJKLMNO'].map((column, index) => ({ title: `${index + 1}月(${column})`, pieces: month(index) })),
          {
            title: '年度（P=SUM(D:O)）',
            pieces: [
              ['计划完成投资(P1)(万元)', 'ipvAnnualInv', keptWan],
              ['计划完成支付(P2)(万元)', 'ipvAnnualPay', keptWan],
            ],
          },
        ],
      },
    ],
    task: { taskname: '年度投资计划', templatecode: 'InvestmentPlanYear', projectid: 'pid', solutionid: null },
  },
})
