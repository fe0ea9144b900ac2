/*
 * Defines the list and details of final account applications, with a loader for each and no form.
 */
import { amount, cut, dateTime, family } from '@/records'
import { getInvFinalAccountsApplyByfaId, getInvFinalAccountsApplyList } from './api'

/**
 * The list and the details read the same fields, but label and format some differently:
 * faCreateTime goes through dateTime in the list and cut(10) in the details. A change to one side
 * does not carry over to the other.
 */
export const FinalAccountsApply = family({
  directory: 'pageA/InvestmentControl/FinalAccountsApply',
  name: '决算申请',
  key: 'faId',
  list: {
    load: getInvFinalAccountsApplyList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合计合同价(元)：', 'faTotalContract', amount],
      ['合计审定价(元)：', 'faTotalApproved', amount],
      ['送审造价(元)：', 'faSubmitCost', amount],
      ['创建时间：', 'faCreateTime', dateTime],
      ['创建人：', 'faCreateUname'],
    ],
    state: 'faState',
  },
  details: {
    load: getInvFinalAccountsApplyByfaId,
    pieces: [
      ['项目名称', 'pName'],
      ['合计合同价(元)', 'faTotalContract', amount],
      ['合同审定价(元)', 'faTotalApproved', amount],
      ['送审造价(元)', 'faSubmitCost', amount],
      ['备注', 'faRemark'],
      ['创建人', 'faCreateUname'],
      ['创建时间', 'faCreateTime', cut(10)],
    ],
    task: { taskname: '决算申请', templatecode: 'FinalAccountsApply', projectid: 'pid', solutionid: null },
  },
})
