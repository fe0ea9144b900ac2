import { amount, dateTime, family } from '@/records'
import { getAuditBudgetById, getAuditBudgetList } from './api'

export const AuditBudget = family({
  directory: 'pageE/Audit/AuditBudget',
  name: '预算审计',
  key: 'abId',
  list: {
    load: getAuditBudgetList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['工程名称：', 'secName'],
      ['预算金额(元)：', 'abAmount', amount],
      ['上报单位：', 'cName'],
      ['负责人姓名：', 'abContactName'],
      ['联系电话：', 'abContactTel'],
      ['创建时间：', 'abCreateTime', dateTime],
      ['创建人：', 'abCreateUname'],
    ],
    state: 'abState',
  },
  details: {
    load: getAuditBudgetById,
    pieces: [
      ['项目名称', 'pName'],
      ['工程名称', 'secName'],
      ['预算金额(元)', 'abAmount', amount],
      ['上报单位', 'cName'],
      ['负责人姓名', 'abContactName'],
      ['联系电话', 'abContactTel'],
      { kind: 'files', label: '工程批准实施文件', relation: 'abFileApproval' },
      { kind: 'files', label: '编制单位预算书文件', relation: 'abFileEstimate' },
      { kind: 'files', label: '招标文件', relation: 'abFileBidDoc' },
      { kind: 'files', label: '招标设计文件', relation: 'abFileDesign' },
      { kind: 'files', label: '其他补充材料', relation: 'abFileOther' },
      ['备注', 'abRemark'],
      ['创建人', 'abCreateUname'],
      { kind: 'files', label: '审核结果文件', relation: 'abAuditResultlist' },
    ],
    task: { taskname: '预算审计', templatecode: 'AuditBudget', projectid: 'ALL' },
  },
})
