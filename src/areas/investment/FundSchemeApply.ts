/*
 * Defines the list and details of applications under a funding plan, with one card for each
 * contract they cover. Each card ends in a link that carries its file reference to a separate page
 * for attachments, which this family declares as well.
 */
import { amount, cut, dateTime, family, keptAmount, text, type Target } from '@/records'
import { getFundSchemeApplyById, getFundSchemeApplyList } from './api'

/**
 * The path and the query key are repeated under `files` at the end of the family, as
 * workrecordfujian and 'file'. Both places have to change together, or the page opens without its
 * record.
 */
const toFiles: Target = (line) => ({ path: './workrecordfujian', query: { file: line.fsadFile } })

/**
 * The attachment line has a function as its source, so each card shows the same words whatever
 * fsadFile holds; only the link reads that field.
 */
export const FundSchemeApply = family({
  directory: 'pageA/InvestmentControl/FundSchemeApply',
  name: '资金计划申请',
  key: 'fsaId',
  list: {
    load: getFundSchemeApplyList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['概算批复金额(元)：', 'fsaBudgetApproval', amount],
      ['本期申请金额(元)：', 'fsaCurrentApplied', amount],
      ['申请批次：', 'fsaApplyBatch'],
      ['申请部门：', 'fsaApplyDepName'],
      ['申请时间：', 'fsaApplyDate', cut(10)],
      ['使用时间：', 'fsaUseDate', cut(10)],
      ['创建时间：', 'fsaCreateTime', cut(10)],
      ['创建人：', 'fsaCreateUname'],
    ],
    state: 'fsaState',
  },
  details: {
    load: getFundSchemeApplyById,
    pieces: [
      ['项目名称', 'pName'],
      ['概算批复金额(元)', 'fsaBudgetApproval', keptAmount],
      ['已申请金额(元)', 'fsaHaveApplied', keptAmount],
      ['本期申请金额(元)', 'fsaCurrentApplied', amount],
      ['剩余金额(元)', 'fsaRemaining', amount],
      ['申请部门', 'fsaApplyDepName'],
      ['申请批次', 'fsaApplyBatch'],
      ['申请时间', 'fsaApplyDate', cut(10)],
      ['使用时间', 'fsaUseDate', cut(10)],
      ['创建人', 'fsaCreateUname'],
      ['创建时间', 'fsaCreateTime', dateTime],
      {
        kind: 'cards',
        heading: '合同',
        rows: 'schemeApplyDtlModels',
        title: 'conName',
        lines: [
          ['合同编码：', 'conCode'],
          ['合同金额(元)：', 'conMoneyTotal', amount],
          ['年累计安排资金计划(元)：', 'fsadHaveApplied', amount],
          ['本期申请金额(元)：', 'fsadCurrentApplied', amount],
          ['剩余金额(元)：', 'fsadRemaining', amount],
          ['附件:', () => '查看附件', text, { link: toFiles }],
        ],
      },
    ],
    task: { taskname: '资金计划申请', templatecode: 'FundSchemeApply', projectid: 'pid', solutionid: null },
  },
  files: { workrecordfujian: { record: 'file' } },
})
