import { cut, dateTime, dictionary, family, fundingSource, input, keptAmount } from '@/records'
import { createOrUpdateSecProcurementFiling, getSecProcurementFilingById, getSecProcurementFilingList } from './api'
import { projectNames } from './values'

export const SecProcurementFiling = family({
  directory: 'pageK/SectionManage/SecProcurementFiling',
  name: '招标采购备案',
  code: 'SecProcurementFiling',
  key: 'pfId',
  list: {
    load: getSecProcurementFilingList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['计划总投资(元)：', 'pfPlannInvestment', keptAmount],
      ['本次报备金额(元)：', 'pfAmount', keptAmount],
      ['项目负责人：', 'pfPmName'],
      ['创建时间：', 'pfCreateTime', dateTime],
      ['创建人：', 'pfCreateUname'],
    ],
    state: 'pfState',
    canCreate: true,
  },
  details: {
    load: getSecProcurementFilingById,
    pieces: [
      projectNames,
      ['计划总投资(元)', 'pfPlannInvestment', keptAmount],
      ['本次报备金额(元)', 'pfAmount', keptAmount],
      ['资质要求', 'pfQualification'],
      ['集团许可', 'pfPermit', dictionary('Tarvex_JTXKLX')],
      ['集团许可情况', 'pfPermitDesc'],
      ['项目负责人', 'pfPmName'],
      ['联系电话', 'pfTelephone'],
      ['计划开工日期', 'pfPlanStart', cut(10)],
      ['计划竣工日期', 'pfPlanEnd', cut(10)],
      ['资金来源', 'pfSourceFunds', fundingSource],
      ['招标采购情况', 'pfRemark'],
      ['意向承包商', 'pfIntendedContractor'],
      ['推荐原因', 'pfReason'],
      ['创建人', 'pfCreateUname'],
      ['创建时间', 'pfCreateTime', dateTime],
    ],
    task: { taskname: '招标采购备案', templatecode: 'SecProcurementFiling', projectid: 'pId' },
  },
  form: {
    save: createOrUpdateSecProcurementFiling,
    fields: [
      input.project({ label: '项目名称：', required: '项目不能为空！', picker: { unfiltered: true } }),
      input.dictionary('项目类别：', 'pType', 'Tarvex_XMLB', {
        required: '项目类别不能为空!',
        placeholder: '请选择项目类别',
      }),
      input.number('计划总投资：', 'pfPlannInvestment', {
        unit: '元',
        required: '计划总投资不能为空！',
        placeholder: '请输入金额',
      }),
      input.number('申报金额：', 'pfAmount', {
        unit: '元',
        required: '申报金额不能为空！',
        placeholder: '请输入金额',
      }),
      input.text('资质要求：', 'pfQualification', { required: '资质要求不能为空！', placeholder: '请输入资质要求' }),
      input.dictionary('集团许可类型：', 'pfPermit', 'Tarvex_JTXKLX', {
        required: '集团许可类型不能为空！',
        placeholder: '请选择集团许可类型',
      }),
      input.text('集团许可情况：', 'pfPermitDesc'),
      input.text('项目负责人：', 'pfPmName'),
      input.text('联系电话：', 'pfTelephone', { placeholder: '请输入联系电话', inputmode: 'tel' }),
      input.day('计划开工日期：', 'pfPlanStart', { placeholder: '请选择开工日期' }),
      input.day('计划竣工日期：', 'pfPlanEnd', { placeholder: '请选择竣工日期' }),
      input.rows('资金来源：', 'secFundingSources', {
        title: '资金来源',
        fields: [
          input.dictionary('资金来源：', 'sfsCode', 'Tarvex_XMZJLY', { placeholder: '请选择资金来源' }),
          input.number('金额(元)：', 'sfsMoney', { required: '金额不能为空!', placeholder: '请输入金额' }),
        ],
        lines: [
          ['资金来源：', 'sfsCode', fundingSource],
          ['金额(元)：', 'sfsMoney', keptAmount],
        ],
        cancelClears: true,
      }),
      input.area('招标采购情况：', 'pfRemark'),
      input.area('意向承包商：', 'pfIntendedContractor'),
      input.area('推荐原因：', 'pfReason'),
      input.attachments(),
    ],
    initial: { pfState: 0, tCode: 'SecProcurementFiling', fileTitle: '招标采购备案' },
  },
})
