/*
 * Describes the general contract, which has fewer parts than the works and goods kinds: its
 * details end in two tabs, guarantee and account. It opens the form with `anyProject` and gives
 * `fields.opening` no type code.
 */
import { contractType, day, input, text } from '@/records'
import { contract } from './contract'
import * as fields from './fields'
import * as panels from './panels'
import * as rows from './rows'
import { removedByList, switchedOn } from './settings'
import { contractState, days, execution, when } from './values'

/**
 * `config` names the setting as `conPartyBAgent[]`, while `switchedOn` takes the same name without
 * brackets; the two belong together. Both guarantee rows depend on `conPb` through the same `when`
 * test, so the beneficiary and the remark show or hide as a pair. Category 0 is also what
 * `GeneralContract01` filters its list by.
 */
export const GeneralContract = contract({
  code: 'GeneralContract',
  name: '通用合同',
  category: 0,
  taskname: '通用合同签订',
  type: contractType,
  dated: ['创建时间：', 'conDate', day],
  canCreate: true,
  config: ['conPartyBAgent[]'],
  pieces: [
    ...rows.subject,
    ...rows.terms,
    ['总工期', 'conTotalDuration', days],
    ['合同状态', 'conState', contractState],
    ['合同执行情况', 'conExecution', execution],
    ['甲方单位', 'conPartyAName'],
    ...rows.ending(removedByList, { show: switchedOn('conPartyBAgent') }),
    {
      kind: 'tabs',
      tabs: [
        panels.guaranteeIfNeeded(
          ['履约保函受益人', 'conPbBeneficiaryName', text, when('conPb')],
          ['补充说明', 'conPbAdded', text, when('conPb')],
        ),
        panels.account(),
      ],
    },
  ],
  fields: [
    ...fields.opening(fields.anyProject),
    input.number('总工期：', 'conTotalDuration', { placeholder: '请输入总工期天数' }),
    fields.state(),
    fields.execution(),
    fields.partyA(),
    fields.biddingMethod(),
    fields.otherPartyA(),
    fields.signingYear(),
    fields.history,
    ...fields.clauses(),
    ...fields.partyB(fields.agentTel()),
    input.heading('补充合同信息'),
    ...fields.supplement,
    ...fields.closing(fields.guaranteeWithTerms, fields.account()),
  ],
  initial: {
    conIsHistory: 1,
    conSupChangeMonType: 1,
    conSupChangeDurType: 1,
    // These are left out of the request until the user enters them.
    conSectionId: undefined,
    conMasterConName: undefined,
    conPbRate: undefined,
    conCaName: undefined,
  },
  alwaysFlow: true,
})
