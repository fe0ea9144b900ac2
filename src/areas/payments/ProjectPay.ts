import { amount, dateTime, family } from '@/records'
import { getConPayBypayId, getConPayList } from '@/server/api/contracts'
import { payee } from './ContractPay'

/** An expense of the project itself: a payment without a contract. */
export const ProjectPay = family({
  directory: 'pageM/ContractPay/ProjectPay',
  name: '项目费用支付申请',
  key: 'payId',
  list: {
    load: getConPayList,
    filter: { thisProject: true },
    search: 'pName',
    title: 'pName',
    lines: [
      ['编报部门：', 'payApplicationDepartmentName'],
      ['费用金额(元)：', 'payApply', amount],
      ['用途与说明：', 'payRemark'],
      ['创建时间：', 'payCreateTime', dateTime],
      ['创建人：', 'payCreateUname'],
    ],
    state: 'payState',
  },
  details: {
    load: getConPayBypayId,
    pieces: [
      ['项目名称', 'pName'],
      ['申请部门', 'dName'],
      ['付款单位', 'payDraweeName'],
      ['收款账户', 'payColAccount'],
      ...payee,
      ['费用申请编号', 'payCode'],
      ['费用金额(元)', 'payApply', amount],
      ['用途和说明', 'payRemark'],
    ],
    task: { taskname: '项目费用', templatecode: 'ProjectPay', projectid: 'pId' },
  },
})
