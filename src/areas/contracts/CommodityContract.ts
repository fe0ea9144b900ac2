/*
 * Describes the goods contract, combining shared rows, panels and inputs with its own delivery,
 * supply and transport entries. The removal rule `removedByValue` is handed to the basis rows, the
 * ending rows and the beneficiary row, so these places must change together if the rule does.
 */
import { contractType, cut, day, input, text } from '@/records'
import { contract } from './contract'
import * as fields from './fields'
import * as panels from './panels'
import * as rows from './rows'
import { removedByValue, unlessRemoved } from './settings'
import { contractState, days, execution, isYes } from './values'

/**
 * Built once here and called per row with its `env`. The setting is looked up under the
 * beneficiary's id field, although the row it guards displays `conPbBeneficiaryName`.
 */
const beneficiaryKept = unlessRemoved('conPbBeneficiaryId', removedByValue)

/**
 * `category` and the code given to `fields.opening` are separate numberings: here 3 goes with
 * '02', while the service contract pairs 2 with '03'. Copying one into the other would mix up the
 * kinds. The beneficiary row tests `conPb` first, so without a yes the row stays hidden and the
 * removal setting is not consulted.
 */
export const CommodityContract = contract({
  code: 'CommodityContract',
  name: '货物合同',
  category: 3,
  taskname: '货物合同签订',
  type: contractType,
  dated: ['创建时间：', 'conDate', day],
  canCreate: true,
  pieces: [
    ...rows.subject,
    ...rows.basis(removedByValue),
    ...rows.terms,
    ['交货日期', 'conDeliveryDate', cut(10)],
    ['供货期', 'conDeliveryPeriod', days],
    ['安装工期', 'conInstallationPeriod', days],
    ['运输方式', 'conTransportMode'],
    ['合同状态', 'conState', contractState],
    ['甲方单位', 'conPartyAName'],
    ['合同执行情况', 'conExecution', execution],
    ...rows.ending(removedByValue),
    {
      kind: 'tabs',
      tabs: [
        panels.guaranteeIfNeeded([
          '履约保函受益人',
          'conPbBeneficiaryName',
          text,
          { show: (row, env) => isYes(row.conPb) && beneficiaryKept(row, env) },
        ]),
        panels.advancePayment(panels.goodsFigures),
        panels.retention(panels.goodsFigures),
        panels.safetyMeasures(panels.goodsFigures),
        panels.account(),
      ],
    },
  ],
  fields: [
    ...fields.opening(fields.project(), '02'),
    input.day('交货日期：', 'conDeliveryDate'),
    input.number('供货期(日历天)：', 'conDeliveryPeriod', { placeholder: '自通知之日起计算' }),
    input.number('安装工期(日历天)：', 'conInstallationPeriod', { placeholder: '自通知之日起计算' }),
    input.text('运输方式：', 'conTransportMode'),
    fields.state(),
    fields.biddingMethod(),
    fields.execution(),
    fields.partyA(),
    fields.otherPartyA(),
    fields.signingYear(),
    fields.history,
    ...fields.clauses(),
    ...fields.partyB(
      input.text('法人代表：', 'conPartyBLegal', { required: '法人代表不能为空！' }),
      input.text('乙方经办人：', 'conPartyBAgent'),
      input.text('乙方经办人社保号：', 'conPartyBPoxyNum'),
      fields.agentTel(),
      input.text('技术负责人：', 'conTdName', { required: '技术负责人不能为空！' }),
      input.text('技术负责人社保号：', 'conTdNum', { required: '技术负责人社保号不能为空！' }),
      input.text('技术负责人手机号：', 'conTdMobileNumber', { inputmode: 'tel' }),
    ),
    ...fields.supplement,
    ...fields.closing(
      fields.prices,
      fields.guarantee,
      fields.advancePayment,
      fields.retention,
      fields.safetyMeasures,
      fields.account(),
    ),
  ],
  silent: ['conTotalDuration', 'conPlanStartDate', 'conPlanEndDate'],
  alwaysFlow: true,
})
