import { amount, dateTime, day, family, input, requestMembers } from '@/records'
import { getPreProProposalById, getPreProProposalList } from '@/server/api/design'
import { createOrUpdatePreProProposal } from './api'

/** A proposal for a project that isn't registered yet, so the record holds the project's name itself. */
export const DesignProposalRegister = family({
  directory: 'pageF/Design/DesignProposalRegister',
  name: '项目建议书(注册)',
  code: 'DesignProposalRegister',
  key: 'ppId',
  list: {
    load: getPreProProposalList,
    filter: { ppType: '0' },
    search: 'ppProName',
    title: 'ppProName',
    lines: [
      ['项目建议书编制单位：', 'ppFeasibilityUnitName'],
      ['申报投资估算(元)：', 'ppInvestment', amount],
      ['创建时间：', 'ppCreateTime', day],
      ['创建人：', 'ppCreateUname'],
    ],
    state: 'ppState',
    canCreate: true,
  },
  details: {
    load: getPreProProposalById,
    pieces: [
      ['项目名称', 'ppProName'],
      ['项目编码', 'ppCode'],
      ['申报投资估算(元)', 'ppInvestment', amount],
      ['估算审核单位', 'ppEstimationUnitNameHistory'],
      ['创建人', 'ppCreateUname'],
      ['创建时间', 'ppCreateTime', dateTime],
      { kind: 'files', label: '项目建议书', relation: 'ppInvestmentFile' },
    ],
    task: { taskname: '项目建议书(注册)', templatecode: 'DesignProposalRegister', projectid: 'ALL' },
  },
  form: {
    save: createOrUpdatePreProProposal,
    submit: { projectid: 'ALL' },
    company: { cId: 'cId', cCreditCode: 'cCreditCode' },
    initial: {
      ppState: 0,
      pId: null,
      tCode: 'DesignProposalRegister',
      fileTitle: '项目建议书（注册）',
      ppName: '',
      ppEstimationUnitName: '',
      ppCreateTime: '',
      ...requestMembers,
    },
    fields: [
      input.text('项目名称', 'ppProName', { required: '项目名称不能为空！' }),
      input.text('项目编码', 'ppCode', { required: '项目编码不能为空！' }),
      input.company(
        '项目建议书编制单位:',
        { ppFeasibilityUnitName: 'cName', ppFeasibilityUnitId: 'cId' },
        { screen: 'user' },
      ),
      input.number('申报投资估算:', 'ppInvestment', {
        unit: '元',
        required: '申报投资估算不能为空！',
        mark: false,
      }),
      input.area('项目概况', 'ppRemark', { placeholder: '请输入项目概况' }),
      input.attachments('估算清单文件：', { relation: 'ppInvestmentFile', ids: 'ppInvestmentFileIds' }),
      input.attachments(),
    ],
  },
})
