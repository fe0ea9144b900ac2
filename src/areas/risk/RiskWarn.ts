/*
 * Defines the list of risk warnings, the details of one warning and a yearly summary with a chart.
 * Both families use the same list, whose cards hand the whole warning to the details screen, so
 * nothing is loaded there. `level` and `toWarnings` also serve the screens that show counts.
 */
import { dateTime, dictionary, family, type Cell, type ListDefinition, type Target } from '@/records'
import { getRiskWarnList } from './api'
import { sourcesOf } from './sources'

export const level = dictionary('Tarvex_FXYJDJ')

/** Opens the list of warnings from a card of counts. */
export const toWarnings: Target = (_, { title }) => ({
  path: 'pageE/RiskWarn/RiskWarnQuery/index',
  query: { name: title },
})

const list: ListDefinition = {
  load: getRiskWarnList,
  search: 'pName',
  title: 'rwCode',
  lines: [
    ['预警编码：', 'rwCode'],
    ['项目名称：', 'pName'],
    ['所属部门：', 'dName'],
    ['预警名称：', 'rwiName'],
    ['预警等级：', 'rwiLevel', level],
    ['预警时间：', 'rwTime', dateTime],
  ],
  state: 'rwState',
  // The key `item` must match `handed` in the details below, which find their row under that name.
  target: (item, { title }) => ({ path: 'pageE/RiskWarn/RiskWarnQuery/detail', query: { item, name: title } }),
}

export const RiskWarnQuery = family({
  directory: 'pageE/RiskWarn/RiskWarnQuery',
  name: '预警查询',
  key: 'rwId',
  list,
  details: {
    file: 'detail',
    handed: 'item',
    pieces: [
      {
        kind: 'section',
        title: '风险预警',
        pieces: [
          ['预警名称', 'rwiName'],
          ['预警编码', 'rwCode'],
          ['项目名称', 'pName'],
          ['工程名称', 'secName'],
          ['合同名称', 'conName'],
          ['所属部门', 'dName'],
          ['预警等级', 'rwiLevel', level],
          ['预警时间', 'rwTime', dateTime],
        ],
      },
      { kind: 'heading', text: '预警来源' },
      {
        kind: 'made',
        // The keys in `rwContent` vary, so the cells are made from the text itself. Each value
        // sits in a function because it isn't a field of the row: `{"a": 5}` gives one line
        // labelled "a" that shows 5.
        pieces: ({ rwContent }) => sourcesOf(rwContent).map(([label, value]): Cell => [label, () => value]),
      },
    ],
  },
})

/**
 * Needs no details of its own, since the shared list opens those of `RiskWarnQuery`.
 */
export const RiskWarnAnnualQuery = family({
  directory: 'pageE/RiskWarn/RiskWarnAnnualQuery',
  name: '预警汇总',
  key: 'rwId',
  list,
  screens: { chart: () => import('./AnnualChart.vue') },
})
