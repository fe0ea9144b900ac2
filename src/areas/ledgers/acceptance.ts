/*
 * Describes three acceptance ledgers and one for completion filings. The acceptance ledgers share
 * one endpoint and one layout, and differ only in folder, name and the `caType` they filter by.
 * Their details are handed the list's row and load nothing.
 */
import { cut, dateTime, day, dictionary, emptyOnNext, family, flowState, withColons, type Cell } from '@/records'
import { getCompletionAcceptanceListNoAuth, getCompletionFilingListNoAuth } from './api'
import { mirrored } from './ledger'

/**
 * Kept apart from `created` because the acceptance date stands between the two groups and is
 * formatted differently in the list and in the details.
 */
const accepted: Cell[] = [
  ['合同名称', 'conName'],
  ['施工单位', 'caContractorNameHistory'],
  ['验收类型', 'caType', dictionary('Tarvex_YSLX')],
]
const created: Cell[] = [
  ['创建时间', 'caCreateTime', dateTime],
  ['创建人', 'caCreateUname'],
]

/**
 * `caType` is a string with a leading zero, while `caState` is filtered by the number 7.
 */
const acceptance = (folder: string, name: string, caType: string) =>
  family({
    directory: `pageE/Statistic/ConstructionAccount/${folder}`,
    name,
    key: 'caId',
    list: {
      load: getCompletionAcceptanceListNoAuth,
      filter: { caState: 7, caType },
      request: emptyOnNext('pName'),
      title: 'pName',
      lines: withColons([...accepted, ['申请验收日期', 'caDate', day], ...created]),
      state: 'caState',
    },
    details: {
      handed: 'row',
      pieces: [
        ['项目名称', 'pName'],
        ...accepted,
        ['申请验收日期', 'caDate', cut(10)],
        ...created,
        ['流程状态', 'caState', flowState],
      ],
    },
  })

export const ConAcceptance01Account = acceptance('ConAcceptance01Account', '初步验收台账', '01')
export const ConAcceptance02Account = acceptance('ConAcceptance02Account', '专项验收台账', '02')
export const ConAcceptance03Account = acceptance('ConAcceptance03Account', '竣工验收台账', '03')

/**
 * Built by `mirrored`, which takes the lines outside `list` and with labels that have no colon.
 */
export const CompletionFilingAccount = mirrored({
  directory: 'pageE/Statistic/ConstructionAccount/CompletionFilingAccount',
  name: '竣工验收备案台账',
  key: 'cfId',
  list: { load: getCompletionFilingListNoAuth, filter: { cfState: 7 }, state: 'cfState' },
  lines: [
    ['合同名称', 'conName'],
    ['创建时间', 'cfCreateTime', dateTime],
    ['创建人', 'cfCreateUname'],
  ],
})
