import {
  amount,
  biddingMethod,
  contractType,
  cut,
  dateTime,
  day,
  decimals,
  dictionary,
  each,
  family,
  input,
  keptAmount,
  suffix,
  type Row,
} from '@/records'
import { getSecInfoById, getSecInfoListNoAuth } from '@/server/api/bidding'
import { createOrUpdateSecInfo, getSecInfoList } from './api'
import { asUser, firstProject, pricingMethod, projectNames, sectionTerms, sectionType } from './values'

export const tenderee = { secTenderee: 'cId', tendereeName: 'cName' }

export const SectionInfo = family({
  directory: 'pageK/SectionManage/SectionInfo',
  name: '标段信息',
  code: 'SectionInfo',
  key: 'secId',
  list: {
    load: getSecInfoList,
    search: 'pName',
    title: firstProject,
    lines: [
      ['标段名称：', 'secName'],
      ['合同类型：', 'secConType', contractType],
      ['招标方式：', 'secBiddingType', biddingMethod],
      ['估算：', 'secMoney', suffix('元', decimals(2), '0.00元')],
      ['年度：', 'secYear'],
      ['创建时间：', 'secCreateTime', dateTime],
      ['创建人：', 'secCreateUname'],
    ],
    state: 'secFlowState',
    canCreate: true,
  },
  details: {
    load: getSecInfoById,
    pieces: [
      ['项目名称', firstProject],
      ['标段名称', 'secName'],
      pricingMethod,
      ['其他计价', 'secOtherValuation'],
      ...sectionTerms,
      ['备注', 'secRemark'],
    ],
    task: { taskname: '标段信息', templatecode: 'SectionInfo', projectid: 'ALL', solutionid: null },
  },
  form: {
    save: createOrUpdateSecInfo,
    fields: [
      input.project({ required: '项目不能为空！', picker: { unfiltered: true } }),
      input.text('标段名称', 'secName', { required: '标段名称不能为空！' }),
      input.choice(
        '计价方式：',
        'secPricingMethod',
        [
          { value: 'money', title: '金额' },
          { value: 'other', title: '其他' },
        ],
        { initial: undefined },
      ),
      input.number('估算金额(元):', 'secMoney', { required: '估算金额不能为空！', mark: false }),
      input.dictionary('招标方式', 'secBiddingType', 'Tarvex_ZBFS', {
        required: '招标方式不能为空！',
        placeholder: '请选择招标方式',
      }),
      input.dictionary('标段类型', 'secType', 'Tarvex_BDLX', { mark: true, placeholder: '请选择标段类型' }),
      input.dictionary('合同类型', 'secConType', 'Tarvex_HTLX', {
        levels: ['01', '02'],
        required: '合同类型不能为空！',
        placeholder: '请选择合同类型',
      }),
      input.year('年度', 'secYear', [2001], { placeholder: '请选择年度' }),
      input.day('计划招标开始时间：', 'secStartTime', { required: '开始时间不能为空！', mark: false }),
      input.day('计划招标结束时间：', 'secEndTime', { required: '结束时间不能为空！', mark: false }),
      input.company('招标人', tenderee, { screen: 'user' }),
      input.area('工程特征', 'secFeatures', { placeholder: '请输入工程特征' }),
      input.area('采购范围', 'secPlace', { required: '采购范围不能为空！', placeholder: '请输入采购范围' }),
      input.area('资质要求', 'secScale', { required: '资质要求不能为空！', placeholder: '请输入资质要求' }),
      input.area('备注', 'secRemark', { placeholder: '请输入备注' }),
      input.attachments(),
    ],
    initial: {
      secId: '',
      secCode: '',
      secParentId: null,
      secFlowTime: null,
      secFlowState: 0,
      secCreateTime: '',
      secPid: null,
      secTenderee: '',
      tendereeName: '',
      tendereeNameHistory: null,
      secInfoBudgets: [],
      fileCode: 'SectionInfo',
    },
    submit: { candidate: 'bare' },
    beforeSave: (record) => ({ ...record, secProjects: [{ pId: record.pId, pName: record.pName }] }),
  },
})

/** Prepares a procurement project for saving. The project's name is sent only inside `secProjects`. */
const asProcurement = (record: Row): Row => ({
  ...record,
  secYear: new Date().getFullYear(),
  secProjects: [{ pId: record.pId, spId: '', pName: record._pName, pEstimateAmount: null, pApproveBudget: null }],
})

/** The Beijing edition calls its sections procurement projects. They use the same flow template as sections. */
export const SectionInfo_Bj = family({
  directory: 'pageK/SectionManage/SectionInfo1',
  name: '采购项目',
  code: 'SectionInfo',
  key: 'secId',
  list: {
    ...SectionInfo.list!,
    ownTitle: true,
    title: each('secProjects', 'pName'),
    lines: [
      ['招标项目名称：', 'secName'],
      ['招标单位：', 'tendereeName'],
      ['采购方式：', 'secBiddingType', biddingMethod],
      ['创建时间：', 'secCreateTime', day],
      ['创建人：', 'secCreateUname'],
    ],
  },
  details: {
    file: 'details',
    ownTitle: true,
    load: getSecInfoById,
    pieces: [
      projectNames,
      ['招标项目名称', 'secName'],
      ['标段编码', 'secCode'],
      ['采购类型', 'secPurchaseType', dictionary('Tarvex_CGLX')],
      ['采购方式', 'secBiddingType', biddingMethod],
      ['需求部门', 'tendereeName'],
      ['工程特征', 'secFeatures'],
      ['采购范围', 'secPlace'],
      ['资质建议', 'secScale'],
      ['其他', 'secRemark'],
    ],
    task: { ...SectionInfo.details!.task!, taskname: '采购项目' },
  },
  form: {
    save: createOrUpdateSecInfo,
    fields: [
      input.project({ taken: { pId: 'pId', _pName: 'pName' }, required: '项目不能为空！' }),
      input.text('招标项目名称', 'secName', { required: '招标项目名称不能为空！', mark: false }),
      input.dictionary('采购类型', 'secPurchaseType', 'Tarvex_CGLX', {
        required: '采购类型不能为空！',
        placeholder: '请选择采购类型',
      }),
      input.dictionary('采购方式', 'secBiddingType', 'Tarvex_ZBFS', {
        required: '采购方式不能为空！',
        placeholder: '请选择采购方式',
      }),
      input.company('需求部门', tenderee, { placeholder: '请选择需求部门' }),
      input.area('资质建议', 'secScale', { required: '资质建议不能为空！', placeholder: '请输入资质建议' }),
      input.area('其他', 'secRemark', { placeholder: '请输入其他' }),
      input.attachments('招标需求文档（请勿上传内部呈批件）：'),
    ],
    initial: { secFlowState: 0, secTenderee: '', tendereeName: '', secInfoBudgets: [], fileCode: 'SectionInfo' },
    drafts: 'by-template',
    submit: SectionInfo.form!.submit,
    beforeSave: asProcurement,
  },
})

export const SectionInfoAccount = family({
  directory: 'pageK/SectionManage/SectionInfoAccount',
  name: '标段台账',
  key: 'secId',
  list: {
    load: getSecInfoListNoAuth,
    filter: { secFlowState: '7' },
    request: asUser,
    search: 'secName',
    placeholder: '搜索工程名称',
    title: firstProject,
    lines: [
      ['工程名称：', 'secName'],
      ['工程编号：', 'secCode'],
      ['估算金额(元)：', 'secMoney', keptAmount],
      ['标段类型：', 'secType', sectionType],
      ['合同类型：', 'secConType', contractType],
      ['招标方式：', 'secBiddingType', biddingMethod],
      ['估算(元)：', 'secMoney', keptAmount],
      ['开始时间：', 'secStartTime', cut(10)],
      ['结束时间：', 'secEndTime', cut(10)],
      ['创建时间：', 'secCreateTime', dateTime],
      ['创建人：', 'secCreateUname'],
    ],
    opens: 'nothing',
  },
})

/** One of a section's `secInfoBudgets`. */
export const SectionBudgetLine = family({
  directory: SectionInfo.directory,
  name: '标段预算',
  key: 'sibId',
  details: {
    file: 'maindetail',
    handed: 'str',
    pieces: [
      ['项目费用及名称', 'sibCostName'],
      ['单位', 'sibCompany'],
      ['工程量', 'sibQuantities'],
      ['单价（元）', 'sibUnitPrice', amount],
      ['投资（万元）', 'sibInvestment', amount],
      ['备注', 'sibRemarks'],
    ],
  },
})
