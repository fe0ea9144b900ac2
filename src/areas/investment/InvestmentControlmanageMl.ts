import { day, dictionary, family, fundingSource, input, orStored, wan } from '@/records'
import { createOrUpdateInvControlManage, getInvControlManageById, getInvControlManageList } from './api'

/** An amount that is typed in 万元. Left empty, it is sent as 0. */
const money = (label: string, field: string, message: string) =>
  input.number(label, field, {
    wan: true,
    asNumber: true,
    placeholder: '请输入金额',
    rules: [{ test: (value) => Number.isFinite(Number(value)), message }],
  })

/** In this edition the project's name is typed in, so a record isn't linked to any project. */
export const InvestmentControlmanageMl = family({
  directory: 'pageA/InvestmentControl/InvestmentControlmanageMl',
  name: '投资计划',
  code: 'InvestmentControlmanage_Ml',
  key: 'icmId',
  list: {
    load: getInvControlManageList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['主管单位：', 'icmGenerationUnitName'],
      ['总投资估算(万元)：', 'icmInvestmentEstimation', wan('0')],
      ['填报时间：', 'icmCreateTime', day],
      ['填报人：', 'icmCreateUname'],
    ],
    state: 'icmState',
    canCreate: true,
  },
  details: {
    load: getInvControlManageById,
    pieces: [
      ['项目名称', 'pName'],
      ['计划年度', 'icmYear'],
      ['主管单位', 'icmGenerationUnitName'],
      ['计划类别', 'icmPlanType', dictionary('Tarvex_TZJHLB')],
      ['专业类别', 'icmMajorType', dictionary('Tarvex_TZZYLB')],
      ['资金来源', 'icmSourceFunds', fundingSource],
      ['总投资估算(万元)', 'icmInvestmentEstimation', wan('0')],
      ['年度计划完成投资(万元)', 'icmCompleteYnvestmentY', wan('0')],
      ['年度需投入资金(万元)', 'icmInvestmentFundsY', wan('0')],
      ['计划来源', 'icmPlanSource', orStored(dictionary('Tarvex_TZJHLY'))],
    ],
    task: { taskname: '投资计划（Morlan）', templatecode: 'InvestmentControlmanage_Ml', projectid: 'ALL' },
  },
  form: {
    save: createOrUpdateInvControlManage,
    fields: [
      input.text('项目名称', 'pName', { required: '项目名称不能为空！', placeholder: '请输入项目名称' }),
      input.year('计划年度', 'icmYear', [new Date().getFullYear() - 20], {
        required: '请选择计划年度！',
        placeholder: '请选择年份',
      }),
      input.company(
        '主管单位',
        { icmGenerationUnitName: 'cName', icmGenerationUnit: 'cId' },
        { required: '请选择主管单位' },
      ),
      input.dictionary('资金来源', 'icmSourceFunds', 'Tarvex_XMZJLY', {
        required: '请选择资金来源',
        placeholder: '请选择资金来源',
      }),
      input.dictionary('计划类别', 'icmPlanType', 'Tarvex_TZJHLB', {
        required: '请选择计划类别',
        placeholder: '请选择计划类别',
      }),
      input.dictionary('专业类别', 'icmMajorType', 'Tarvex_TZZYLB', {
        required: '请选择专业类别',
        placeholder: '请选择专业类别',
      }),
      money('年度需投入资金(万元)：', 'icmInvestmentFundsY', '请填写年度需投入资金'),
      money('总投资估算(万元)：', 'icmInvestmentEstimation', '请填写总投资估算'),
      money('年度计划完成投资(万元)：', 'icmCompleteYnvestmentY', '请填写年度计划完成投资'),
      input.attachments('相关附件：'),
    ],
    initial: { icmState: 0 },
    company: {},
    submit: { projectid: 'ALL' },
  },
})
