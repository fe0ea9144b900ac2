/*
 * Builds a family that lists and shows general contracts and lets some of their figures be
 * corrected during approval. After loading, `openCorrections` prepares the corrections, and
 * `saveCorrections` is hooked in before the approval. `isEditable` decides whether the amounts and
 * the payment plan appear as plain cards or as input components, which are loaded on demand.
 */
import { defineAsyncComponent } from 'vue'
import {
  answer,
  biddingMethod,
  day,
  dictionary,
  family,
  map,
  oneIsYes,
  text,
  wan,
  written,
  type Piece,
  type Row,
} from '@/records'
import { isEditable } from '@/records/details/editable'
import { ownCompany } from '@/server/session'
import { getContractWithMoneyPayByConId, getContractWithMoneyPayList } from './api'
import { openCorrections, planLines, saveCorrections, task } from './corrections/corrections'
import * as rows from './rows'
import { currency } from './values'

/**
 * A code is looked up in the names held under `Tarvex_HTLX.07`, so '0701' yields the entry with
 * that key. A missing table or an unknown code gives an empty string instead of an error. The key
 * joins the dictionary and level declared below it, and the three must stay in step.
 */
const type = written((value, _, { names }) => names['Tarvex_HTLX.07']?.[value] ?? '', 'dictionary', {
  dictionary: 'Tarvex_HTLX',
  levels: ['07'],
})

/** The server counts these years from 0, so a stored 0 shows as "1". */
const years = written((value) => (value === undefined ? '' : String(Number(value) + 1 || value)))

/**
 * The comparison is strict and the code is text, so a number such as 701 would not match.
 */
const isBrokenDown = (contract: Row) => contract.conType === '0701'

/**
 * The common base of the two amount cards below, which spread it and then add or replace
 * properties.
 */
const breakdown = {
  kind: 'cards',
  heading: '合同金额明细',
  rows: 'moneyDtlModels',
  label: '金额类型:',
  title: 'cmdName',
  lines: [['金额（万元）：', 'cmdMoney', wan('0')]],
} satisfies Piece

/** One customer's edition of the general contract. It also holds the amounts, the payment plan and the payees. */
export const GeneralContract01 = family({
  directory: 'pageD/ContractManage/ContractSigning/GeneralContract01',
  name: '通用合同',
  key: 'conId',
  list: {
    load: getContractWithMoneyPayList,
    // Being a function, the filter reads the company when it is called. A plain object would fix
    // the company at the moment the module loads.
    filter: () => ({ cId: ownCompany(), conCategory: 0 }),
    search: 'conName',
    placeholder: '搜索合同名称',
    title: 'conProjectName',
    lines: [
      ['合同名称：', 'conName'],
      ['合同编码：', 'conCode'],
      ['合同类型：', 'conType', type],
      ['甲方单位：', 'conPartyAName'],
      ['乙方单位：', 'conPartyBName'],
      ['合同金额(万元)：', 'conMoneyTotal', wan('0')],
      ['创建人：', 'conCreateUserName'],
    ],
    state: 'conApprovalState',
  },
  details: {
    load: getContractWithMoneyPayByConId,
    afterLoad: openCorrections,
    withoutFurther: '如果这是最后一个环节，将不能修改合同金额明细和支付条款。仍要继续吗？',
    beforeApprove: saveCorrections,
    pieces: [
      ['项目名称', 'conProjectName'],
      ['是否招标', 'conIsBidding', oneIsYes],
      ['标段名称', 'secName'],
      ['招标方式', 'conBiddingType', biddingMethod],
      ['合同类型', 'conType', type],
      ['合同价类型', 'conMoneyType', dictionary('Tarvex_HTJLX')],
      { ...breakdown, show: (contract, env) => isBrokenDown(contract) && !isEditable(contract, env) },
      {
        ...breakdown,
        lines: [],
        component: defineAsyncComponent(() => import('./corrections/MoneyInput.vue')),
        // The counterpart of the card above: a contract of type '0701' gets exactly one of the
        // two, and other types get neither. The empty `lines` replace the amount line from
        // `breakdown`, leaving the amounts to the component.
        show: (contract, env) => isBrokenDown(contract) && isEditable(contract, env),
      },
      ['合同金额(万元)', 'conMoneyTotal', wan('0')],
      ['合同币种', 'conCurrency', currency],
      ['合同编码', 'conCode'],
      ['资金流向', 'conMoneyFlow', map({ 1: '收款', 2: '支付' })],
      ['甲方单位', 'conPartyAName'],
      ['乙方单位', 'conPartyBName'],
      ['经办人', 'conPartyBAgent'],
      ['经办人联系电话', 'conPartyBAgentTel'],
      ['是否主合同', 'conMultiSubject', answer],
      ['关联主合同', 'conMasterConName', text, { show: (contract) => String(contract.conIsBidding) === 'false' }],
      ['费率合同(%)', 'conRate'],
      ['折扣合同(下浮%)', 'conLowerRate'],
      ['开工日期', 'conCreateTime', day],
      ['合同工期', 'conTotalDuration'],
      ['合同有效期-开始', 'conValidityStart', day],
      ['合同有效期-结束', 'conValidityEnd', day],
      ['缺陷责任期(年)', 'conDefectsLiability', years],
      { kind: 'files', label: '附件', relation: 'fileRelationId' },
      ['是否联合体合同', 'conConsortium', answer],
      ['是否多方主体合同', 'conMultiSubject', answer],
      ...rows.consortium,
      ...rows.thirdParties,
      {
        kind: 'cards',
        heading: '合同支付条款',
        rows: 'payPlanModels',
        lines: planLines,
        // The negation of the next piece's condition, so the plan is shown either as cards or as
        // inputs and not twice. Unlike the amounts, it does not depend on the contract type.
        show: (contract, env) => !isEditable(contract, env),
      },
      {
        kind: 'component',
        component: defineAsyncComponent(() => import('./corrections/PaymentPlan.vue')),
        show: isEditable,
      },
      {
        kind: 'cards',
        heading: '收款单位明细',
        rows: 'payeeDtlModels',
        title: 'cpdCName',
        lines: [
          ['银行账户：', 'cpdBankAccount'],
          ['开户行：', 'cpdBank'],
        ],
      },
    ],
    task,
  },
})
