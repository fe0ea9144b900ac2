import { decimals, family, kept, keptAmount } from '@/records'
import { percent } from '@/ui/decimal'
import { exportInvCompleteMonthStatistics } from './api'
import { twoDecimals } from './values'

/** Each monthly report beside its annual plan. */
export const InvestmentCompletion = family({
  directory: 'pageA/InvestmentControl/InvestmentCompletion',
  name: '投资完成情况',
  key: 'icmId',
  list: {
    load: exportInvCompleteMonthStatistics,
    search: 'pName',
    title: 'pName',
    lines: [
      ['年度：', 'icmReportingYear', kept],
      ['月度：', 'icmReportingMonth', kept],
      ['概算总投资(万元)：', 'ipvBudgetTotal', twoDecimals],
      ['年度已安排资金计划（万元）：', 'ipvScheduledPlan', twoDecimals],
      ['至上年止累计安排资金计划（万元）：', 'ipvAccumulatedSchedule', twoDecimals],
      ['项目结转资金（万元）：', 'ipvCarryOver', twoDecimals],
      ['月度计划投资金额（万元）：', 'imsPlannedInv', twoDecimals],
      ['月度完成投资（万元）：', 'icmMonthlyInvestment', twoDecimals],
      ['月度完成比例（%）：', 'icmMonthlyProportion', decimals(2)],
      ['年度计划投资（万元）：', 'ipvPlannedInvestment', twoDecimals],
      ['年度完成投资（万元）：', 'icmAnnualInvestment', twoDecimals],
      ['年度完成比例（%）：', (row) => percent(row.icmAnnualInvestment, row.ipvPlannedInvestment), keptAmount],
      ['自开工累计计划完成投资（万元）：', 'imsCumulativePay', twoDecimals],
      ['自开工累计完成投资金额（万元）：', 'icmAllBudgetInv', twoDecimals],
      ['自开工累计完成比例（%）：', (row) => percent(row.icmAllBudgetInv, row.imsCumulativePay), keptAmount],
    ],
    opens: 'nothing',
  },
})
