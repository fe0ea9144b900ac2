/*
 * Describes the list and details of settlement applications, both keyed by `saId`. Unlike the
 * plans and monthly reports of this area, the amounts are labelled in 元, so they go through
 * `amount` and are not converted to 万元.
 */
import { amount, cut, dateTime, family, yesNo01 } from '@/records'
import { getInvSettlementApplyBysaId, getInvSettlementApplyList } from './api'

/**
 * The creation time is formatted by `dateTime` in the list but by `cut(10)` in the details. The
 * task is called "合同结算申请", which differs from the family's own name.
 */
export const SettlementApply = family({
  directory: 'pageA/InvestmentControl/SettlementApply',
  name: '结算申请',
  key: 'saId',
  list: {
    load: getInvSettlementApplyList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['预算金额(元)：', 'saBudgetAmount', amount],
      ['承包单位：', 'saContractorName'],
      ['承包单位报送价(元)：', 'saContractorAmount', amount],
      ['创建时间：', 'saCreateTime', dateTime],
      ['创建人：', 'saCreateUname'],
    ],
    state: 'saState',
  },
  details: {
    load: getInvSettlementApplyBysaId,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['预算金额(元)', 'saBudgetAmount', amount],
      ['监理单位', 'saSupervisorName'],
      ['造价咨询单位', 'saCostConsultName'],
      ['承包单位报送价(元)', 'saContractorAmount', amount],
      ['监理单位审核价(元)', 'saSupervisorAmount', amount],
      ['造价咨询单位编制价', 'saCostConsultAmount', amount],
      ['是否需要监理审批', 'saSupervisorCheck', yesNo01],
      ['是否遗留结算', 'saHandDown', yesNo01],
      ['创建时间', 'saCreateTime', cut(10)],
      ['创建人', 'saCreateUname'],
    ],
    task: { taskname: '合同结算申请', templatecode: 'SettlementApply', projectid: 'ALL', solutionid: null },
  },
})
