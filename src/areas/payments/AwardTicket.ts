/*
 * Declares the tickets that reward or fine a company, as a list with details and an approval task.
 * One record serves both sorts and has a single amount field, so only `atType` tells which way the
 * money goes: 0 is a reward, 1 a fine.
 */
import { amount, dateTime, family, map } from '@/records'
import { getPcAwardTicketById, getPcAwardTicketList } from './api'

const kind = map({ 0: '奖励单', 1: '罚款单' })

export const AwardTicket = family({
  directory: 'pageM/ContractPay/PerformanceClaim/AwardTicket',
  name: '奖罚单',
  key: 'atId',
  list: {
    load: getPcAwardTicketList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['类型：', 'atType', kind],
      ['金额(元)：', 'atMoney', amount],
      ['创建时间：', 'atCreateTime', dateTime],
      ['创建人：', 'atCreateUname'],
    ],
    state: 'atState',
  },
  details: {
    load: getPcAwardTicketById,
    pieces: [
      ['类型', 'atType', kind],
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['被处罚(奖励)的单位', 'atCName'],
      ['罚款(奖励)金额(元)', 'atMoney', amount],
      ['处罚(奖励)原因', 'atReason'],
      ['处罚(奖励)内容', 'atContent'],
    ],
    task: { taskname: '奖罚单', templatecode: 'AwardTicket', projectid: 'pId' },
  },
})
