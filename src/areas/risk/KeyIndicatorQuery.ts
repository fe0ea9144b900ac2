/*
 * Lists the risk indicators with the number of warnings for each, and opens the list of warnings
 * from a card. `level` is shared with the warning screens, so levels read the same there.
 */
import { dictionary, family } from '@/records'
import { getKeyIndicatorQuery } from './api'
import { level, toWarnings } from './RiskWarn'

export const KeyIndicatorQuery = family({
  directory: 'pageE/RiskWarn/KeyIndicatorQuery',
  name: '预警分类统计',
  key: 'rwiId',
  list: {
    load: getKeyIndicatorQuery,
    search: 'pName',
    title: 'pName',
    lines: [
      ['指标类型:', 'rwiType', dictionary('Tarvex_FXZBFL')],
      ['指标名称:', 'rwiName'],
      ['指标描述:', 'rwiDesc'],
      ['针对问题:', 'rwiProblem'],
      ['预警等级:', 'rwiLevel', level],
      ['预警数量:', 'countstr'],
    ],
    target: toWarnings,
  },
  screens: { chart: () => import('./IndicatorChart.vue') },
})
