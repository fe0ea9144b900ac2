import { cut, day, input, text } from '@/records'
import { contract } from './contract'
import {
  accountTab,
  advancePayment,
  answer,
  basisFiles,
  party,
  project,
  retention,
  safetyMeasures,
  section,
  signingYear,
  supplement,
} from './fields'
import * as panels from './panels'
import * as rows from './rows'
import { conPartyBPmVisible } from './settings'
import { biddingMethod, calendarDays, contractState, contractType, execution, percent, times, yuan } from './values'

export const ConstructionContract = contract({
  code: 'ConstructionContract',
  name: '施工合同',
  category: 1,
  taskname: '施工合同签订',
  type: contractType,
  dated: ['签订时间：', 'conDate', cut(10)],
  pieces: [
    ...rows.subject,
    ...rows.basis(),
    ...rows.terms,
    ['总工期', 'conTotalDuration', calendarDays],
    ['计划开工日期', 'conPlanStartDate', day],
    ['计划竣工日期', 'conPlanEndDate', day],
    ['合同状态', 'conState', contractState],
    ['合同执行情况', 'conExecution', execution],
    ['甲方单位', 'conPartyAName'],
    ['其他甲方单位', 'conPartyAOtherName'],
    ['合同签订年份', 'conYear'],
    rows.history,
    ...rows.clauses(),
    ['乙方单位', 'conPartyBName'],
    ['项目经理', 'conPartyBPm'],
    ['项目经理手机号', 'conPartyBPmTel'],
    ['项目经理建造师注册编号', 'conPartyBPmConsNu', text, { show: conPartyBPmVisible }],
    ['项目经理身份证号', 'conPartyBPmIdcard', text, { show: conPartyBPmVisible }],
    ['招标方式', 'conBiddingType', biddingMethod],
    ...rows.representatives,
    ...rows.furtherParties,
    ...rows.supplement,
    ...rows.creation,
    {
      kind: 'tabs',
      tabs: [
        {
          title: '合同金额信息',
          pieces: [
            ['暂列金额', 'conMoneyTentative', yuan],
            ['专业工程暂估价', 'conProvisionalPe', yuan],
            ['材料和工程设备暂估价', 'conProvisionalM', yuan],
            ['合同增值税税率', 'conVatRate', percent],
          ],
        },
        panels.guarantee('conPbBeneficiaryName'),
        panels.advancePayment(['补充说明', 'conAcAdded']),
        panels.retention(yuan, cut(10), ['补充说明', 'conRmAdded']),
        panels.safetyMeasures(yuan, times, ['补充说明', 'conScAdded']),
        panels.accountPanel('账号信息', 'conCa'),
        panels.accountPanel('工资专用账号信息', 'conWa'),
        panels.accountPanel('社保代缴费用', 'conSs'),
      ],
    },
  ],
  fields: [
    input.heading('合同基本信息'),
    project('项目名称：'),
    section('工程名称：'),
    input.text('合同名称：', 'conName', { required: '合同名称不能为空！', placeholder: '请输入合同名称' }),
    input.dictionary('发包依据：', 'conBasis', 'Tarvex_FBYJ', {
      required: '发包依据不能为空！',
      placeholder: '请选择发包依据',
    }),
    basisFiles(),
    input.text('合同编码：', 'conCode', { placeholder: '请输入合同编码' }),
    input.number('合同金额【P】(元)：', 'conMoneyTotal', {
      required: '合同金额不能为空！',
      placeholder: '请输入合同金额',
    }),
    input.dictionary('合同类型：', 'conType', 'Tarvex_HTLX', {
      of: '01',
      required: '合同类型不能为空！',
      placeholder: '请选择合同类型',
    }),
    input.dictionary('合同币种：', 'conCurrency', 'Tarvex_BZ', {
      required: '合同币种不能为空！',
      placeholder: '人民币',
    }),
    input.day('签订时间：', 'conDate'),
    input.number('总工期(日历天)：', 'conTotalDuration', { placeholder: '请输入总工期' }),
    input.day('计划开工时间：', 'conPlanStartDate'),
    input.day('计划竣工时间：', 'conPlanEndDate'),
    input.dictionary('合同状态：', 'conState', 'Tarvex_HTZT', {
      required: '合同状态不能为空！',
      placeholder: '请选择合同状态',
    }),
    input.dictionary('合同执行情况：', 'conExecution', 'Tarvex_HTZXQK', {
      required: '合同执行情况不能为空！',
      placeholder: '请选择合同执行情况',
    }),
    party('甲方单位：', 'conPartyA', { required: '甲方单位不能为空！' }),
    party('其他甲方单位：', 'conPartyAOther'),
    input.dictionary('招标方式：', 'conBiddingType', 'Tarvex_ZBFS', { placeholder: '请选择招标方式' }),
    signingYear(),
    answer('是否历史合同：', 'conIsHistory'),
    input.area('支付条款：', 'conPayClause', { placeholder: '请输入支付条款' }),
    input.area('验收条款：', 'conAcceptanceClause', { placeholder: '请输入验收条款' }),
    input.area('违约处罚条款：', 'conDefaultClause', { placeholder: '请输入违约处罚条款' }),

    input.heading('乙方信息'),
    party('乙方单位：', 'conPartyB', { required: '乙方单位不能为空！' }),
    input.text('项目经理：', 'conPartyBPm'),
    input.text('项目经理建造师注册编号：', 'conPartyBPmConsNu'),
    input.text('项目经理身份证号：', 'conPartyBPmIdcard'),
    input.text('乙方经办人联系电话：', 'conPartyBAgentTel', { inputmode: 'tel' }),
    answer('是否联合体合同：', 'conConsortium'),
    answer('是否多方主体合同：', 'conMultiSubject'),

    input.heading('补充合同信息'),
    ...supplement,

    input.heading('合同其他信息'),
    input.tabs(
      {
        title: '合同金额信息',
        fields: [
          input.number('暂列金额(元)：', 'conMoneyTentative'),
          input.number('专业工程暂估价(元)：', 'conProvisionalPe'),
          input.number('材料和工程设备暂估价(元)：', 'conProvisionalM'),
          input.number('合同增值税税率(%)：', 'conVatRate'),
        ],
      },
      { title: '履约保证金/保函信息', fields: [answer('是否需要履约保函：', 'conPb')] },
      advancePayment,
      retention,
      safetyMeasures,
      accountTab('账号信息', 'conCa'),
      accountTab('工资专用账号信息', 'conWa'),
    ),

    input.heading('附件信息'),
    input.attachments(),
  ],
  alwaysFlow: true,
})
