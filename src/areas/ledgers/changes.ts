/*
 * Builds the ledgers of contract changes: contact lists, change applications, prior approvals and
 * change settlements. Three of them show the same lines in card and details, so they pass one set
 * of `lines` to `mirrored`, which adds the project, the flow state and the card's colons. The
 * application ledger formats some values differently in its details and is therefore written out
 * with `family`. Each list is filtered on the same state field that it displays.
 */
import { directed } from '@/areas/changes/shared'
import { amount, dateTime, dictionary, family, flowState, kept, keptAmount } from '@/records'
import { getConEcByEcId, getConEcFeeByEcfId, getContactLisByClId } from '@/server/api/changes'
import { getConContactListNoAuth, getConDcoListNoAuth, getConEcFeeListNoAuth, getConEcListNoAuth } from './api'
import { mirrored } from './ledger'

/**
 * Applications and settlements share this dictionary, so a grade reads the same in both ledgers.
 */
const grade = dictionary('Tarvex_BGFJ')

/**
 * The `details` given here replace the default of `mirrored` as a whole, so the record is loaded
 * by `getContactLisByClId` and the row is not handed over.
 */
export const ContactListAccount = mirrored({
  directory: 'pageE/Statistic/EngineeringChangeAccount/ContactListAccount',
  name: '工程变更洽商台账',
  key: 'clId',
  list: { load: getConContactListNoAuth, filter: { clState: '7' }, state: 'clState' },
  details: { id: 'id', load: getContactLisByClId },
  lines: [
    ['合同名称', 'conName'],
    ['联系单编号', 'clCode'],
    ['联系单分类', 'clType', dictionary('Tarvex_LXDFL')],
    ['工程部位', 'clLocation'],
    ['标题(主要原因)', 'clTitle'],
    ['创建时间', 'clCreateTime', dateTime],
    ['创建人', 'clCreateUname'],
  ],
})

/**
 * `mirrored` does not fit, because the estimated amount and the duration use `keptAmount` and
 * `kept` in the details but not on the card. Without it, the card labels must carry their own
 * colons, and the project and flow state lines must be listed by hand.
 */
export const ChangeApplyAccount = family({
  directory: 'pageE/Statistic/EngineeringChangeAccount/ChangeApplyAccount',
  name: '工程变更申请台账',
  key: 'ecId',
  list: {
    load: getConEcListNoAuth,
    filter: { ecState: '7' },
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['建设单位：', 'pConstructionUnitName'],
      ['申请编号：', 'ecCode'],
      ['申请估算金额(元)：', 'ecApplyMoney', amount],
      ['申请影响工期(天)：', 'ecDuration'],
      ['变更分级：', 'ecGrade', grade],
      ['创建时间：', 'ecCreateTime', dateTime],
      ['创建人：', 'ecCreateUname'],
    ],
    state: 'ecState',
  },
  details: {
    id: 'id',
    load: getConEcByEcId,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['建设单位', 'pConstructionUnitName'],
      ['申请编号', 'ecCode'],
      ['申请估算金额(元)', 'ecApplyMoney', keptAmount],
      ['申请影响工期(天)', 'ecDuration', kept],
      ['变更分级', 'ecGrade', grade],
      ['创建时间', 'ecCreateTime', dateTime],
      ['创建人', 'ecCreateUname'],
      ['流程状态', 'ecState', flowState],
    ],
  },
})

/**
 * With no `details` given, `mirrored` falls back to `handed: 'row'`. The list must therefore
 * deliver every field named in `lines`, as the details have no loader of their own.
 */
export const ConDcoAccount = mirrored({
  directory: 'pageE/Statistic/EngineeringChangeAccount/ConDcoAccount',
  name: '变更前置审批台账',
  key: 'dcoId',
  list: { load: getConDcoListNoAuth, filter: { dcoState: '7' }, state: 'dcoState' },
  lines: [
    ['合同名称', 'conName'],
    ['资料编号', 'dcoCode'],
    ['专业名称', 'dcoMajor'],
    ['创建时间', 'dcoCreateTime', dateTime],
    ['创建人', 'dcoCreateUname'],
  ],
})

/**
 * The format of the claimed amount is built from a second field, `ecfApplyMoneyType`, so the
 * record needs both fields. As the lines are mirrored, that holds for the list row as well as for
 * the record loaded by id.
 */
export const ChangeFeeApplyAccount = mirrored({
  directory: 'pageE/Statistic/EngineeringChangeAccount/ChangeFeeApplyAccount',
  name: '工程变更结算台账',
  key: 'ecfId',
  list: { load: getConEcFeeListNoAuth, filter: { ecfState: '7' }, state: 'ecfState' },
  details: { id: 'id', load: getConEcFeeByEcfId },
  lines: [
    ['合同名称', 'conName'],
    ['施工单位', 'ecfContractorName'],
    ['监理单位', 'ecfSupervisorName'],
    ['申报编号', 'ecfCode'],
    ['实施情况', 'ecfImplementation', dictionary('Tarvex_BGSSQK')],
    ['变更分级', 'ecfGrade', grade],
    ['变更费用申报金额(元)', 'ecfApplyMoney', directed('ecfApplyMoneyType', amount)],
    ['备注', 'ecfRemark'],
    ['创建时间', 'ecfCreateTime', dateTime],
    ['创建人', 'ecfCreateUname'],
  ],
})
