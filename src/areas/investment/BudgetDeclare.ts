/*
 * Defines the list and the details of budget declarations, which are read here but not created or
 * changed. The list and the details each have a loader, and a task can open the details directly.
 * The budget items form a tree: the cards show its top level, and each level below opens on a
 * further page.
 */
import { amount, amountOrZero, dateTime, day, family, wan } from '@/records'
import { getInvBudgetDeclareByBdId, getInvBudgetDeclareList } from './api'

export const BudgetDeclare = family({
  directory: 'pageA/InvestmentControl/BudgetDeclare',
  name: '概算申报',
  key: 'bdId',
  list: {
    load: getInvBudgetDeclareList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['概算编制单位：', 'bdPreparedByName'],
      ['概算审核单位：', 'bdAuditUnitName'],
      ['申报概算金额(元)：', 'bdMoney', amount],
      ['创建时间：', 'bdCreateTime', day],
      ['创建人：', 'bdCreateUname'],
    ],
    state: 'bdState',
  },
  details: {
    load: getInvBudgetDeclareByBdId,
    config: ['budgetList'],
    pieces: [
      ['项目名称', 'pName'],
      ['概算编制单位', 'bdPreparedByName'],
      ['概算审核单位', 'bdAuditUnitName'],
      ['申报概算金额(元)', 'bdMoney', amountOrZero],
      ['概算审核金额(元)', 'bdAuditAmt', amountOrZero],
      ['备注', 'bdRemark'],
      ['创建人', 'bdCreateUname'],
      ['创建时间', 'bdCreateTime', dateTime],
      {
        kind: 'cards',
        heading: '概算清单',
        rows: 'invBudgetDeclareDtls',
        title: 'bddName',
        lines: [
          ['单位：', 'bddUnit'],
          ['工程量：', 'bddCount'],
          ['单价(元)：', 'bddPrice', amountOrZero],
          ['投资(万元)：', 'bddTotal', wan('0')],
          ['备注：', 'bddRemark'],
        ],
        below: {
          screen: 'nextpage',
          children: 'childNodes',
          as: 'list',
          // An item whose childNodes are missing or null is a leaf and gets the text below instead
          // of a further page.
          leadsOn: (item) => !!item.childNodes,
          leaf: '无下一页',
        },
        // The key must be one that `config` lists above; while its value is missing or falsy, the
        // whole section stays hidden.
        show: (_, { config }) => !!config.budgetList,
      },
    ],
    task: { taskname: '概算申报', templatecode: 'BudgetDeclare', projectid: 'pid', solutionid: null },
  },
})
