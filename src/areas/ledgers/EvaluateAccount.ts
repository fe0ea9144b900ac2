/*
 * Describes the ledger of evaluation scores, limited to rows whose `peFlowState` is "7". The
 * details make no request: they are handed the list's row, so they can show only fields that the
 * list endpoint returns.
 */
import { amount, contractType, day, family, flowState, withColons, type Cell } from '@/records'
import { getPeInfoListNoAuth } from './api'

/**
 * Shared by the list and the details. The labels have no colon here, and `withColons` adapts them
 * for the list.
 */
const evaluation: Cell[] = [
  ['项目经理', 'pePm'],
  ['年度', 'peYear'],
  ['考核时间', 'peDate', day],
  ['项目组评分', 'peTeamScore'],
]

export const EvaluateAccount = family({
  directory: 'pageE/Statistic/EvaluateAccount',
  name: '考核评分台账',
  key: 'peId',
  list: {
    load: getPeInfoListNoAuth,
    filter: { peFlowState: '7' },
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['合同类型：', 'conType', contractType],
      ['合同金额(元)：', 'conMoneyTotal', amount],
      ...withColons(evaluation),
    ],
  },
  details: {
    file: 'details',
    handed: 'row',
    pieces: [
      ['建设单位', 'pBuildUnitName'],
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['乙方单位', 'peCompanyName'],
      ['合同类型', 'conType', contractType],
      ['合同金额（元）', 'conMoneyTotal', amount],
      ...evaluation,
      ['流程状态', 'peFlowState', flowState],
      ['创建时间', 'peCreateTime', day],
      ['创建人', 'peCreateUname'],
    ],
  },
})
