import { amount, amountOrZero, dateTime, day, department, family } from '@/records'
import { getPreProProposalById, getPreProProposalList } from '@/server/api/design'

export const DesignProposalRegister_Sporadic = family({
  directory: 'pageH/previous/DesignProposalRegister_Sporadic',
  name: '零星工程',
  key: 'ppId',
  list: {
    load: getPreProProposalList,
    filter: { ppType: '1' },
    search: 'ppProName',
    ownTitle: true,
    title: 'ppProName',
    lines: [
      ['申请投资估算(元)：', 'ppInvestment', amountOrZero],
      ['项目所属：', 'ppDepartment', department],
      ['创建人：', 'ppCreateUname'],
      ['创建时间：', 'ppCreateTime', day],
    ],
    state: 'ppState',
  },
  details: {
    file: 'DesignProposalRegisterDetails',
    load: getPreProProposalById,
    pieces: [
      ['项目名称', 'ppProName'],
      ['项目编码', 'ppCode'],
      ['申报投资估算(元)', 'ppInvestment', amount],
      ['项目所属', 'ppDepartment', department],
      ['项目概况', 'ppRemark'],
      ['创建人', 'ppCreateUname'],
      ['创建时间', 'ppCreateTime', dateTime],
    ],
    task: { taskname: '零星工程', templatecode: 'DesignProposalRegister_Sporadic', projectid: 'pId' },
  },
})
