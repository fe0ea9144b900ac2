/*
 * Lists warning counts by department and opens the list of warnings from a card. The handling rate
 * isn't a field of the row: `handlingRate` works it out from the row's other counts.
 */
import { dateTime, family } from '@/records'
import { getDepartmentTaskQueryCount } from './api'
import { handlingRate } from './figures'
import { toWarnings } from './RiskWarn'

export const DepartmentTaskQuery = family({
  directory: 'pageE/RiskWarn/DepartmentTaskQuery',
  name: '部门预警汇总',
  key: 'dId',
  list: {
    load: getDepartmentTaskQueryCount,
    search: 'pName',
    title: 'pName',
    lines: [
      ['部门(单位)：', 'C_Name'],
      ['预警总数：', 'countstr'],
      ['待处理预警数：', 'pending'],
      ['处理率(%)：', handlingRate],
      ['预警时间：', 'rwTime', dateTime],
    ],
    target: toWarnings,
  },
  screens: { chart: () => import('./DepartmentChart.vue') },
})
