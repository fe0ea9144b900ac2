import {
  amount,
  answer,
  contractType,
  cut,
  dateTime,
  dictionary,
  oneIsYes,
  text,
  type Cell,
  type Piece,
  type Row,
} from '@/records'
import {
  AgentLabel,
  AgentTelLabel,
  conBasisFemoval,
  conSecName,
  PoxyNumLabel,
  removedByList,
  switchedOn,
  unlessRemoved,
  type Removed,
} from './settings'
import { currency, direction, isYes, when } from './values'

// The rows of a contract's details, in the groups that all kinds of contract share.

export const subject: Cell[] = [
  ['项目名称', 'conProjectName'],
  [conSecName, 'secName'],
  ['合同名称', 'conName'],
]

export const basis = (removed: Removed = removedByList): Piece[] => [
  ['发包依据', 'conBasis', dictionary('Tarvex_FBYJ'), { show: conBasisFemoval }],
  { kind: 'files', label: '发包依据附件', relation: 'conBasisFile', show: unlessRemoved('conBasisFile', removed) },
]

export const terms: Cell[] = [
  ['合同编码', 'conCode'],
  ['合同金额【P】(元)', 'conMoneyTotal', amount],
  ['合同类型', 'conType', contractType],
  ['合同币种', 'conCurrency', currency],
  ['签订时间', 'conDate', cut(10)],
]

export const history: Cell = ['是否历史合同', 'conIsHistory', oneIsYes]

export const clauses = (removed: Removed = removedByList): Cell[] => [
  ['支付条款', 'conPayClause', text, { show: unlessRemoved('conPayClause', removed) }],
  ['验收条款', 'conAcceptanceClause', text, { show: unlessRemoved('conAcceptanceClause', removed) }],
  ['违约处罚条款', 'conDefaultClause', text, { show: unlessRemoved('conDefaultClause', removed) }],
]

export const representatives = (agent?: Cell[3]): Cell[] => [
  ['法人代表', 'conPartyBLegal', text, { show: switchedOn('conPartyBLegal') }],
  [AgentLabel, 'conPartyBAgent', text, agent],
  [PoxyNumLabel, 'conPartyBPoxyNum'],
  [AgentTelLabel, 'conPartyBAgentTel'],
  ['技术负责人', 'conTdName', text, { show: switchedOn('conTd') }],
  ['技术负责人社保号', 'conTdNum'],
  ['技术负责人手机号', 'conTdMobileNumber'],
]

export const consortium: Cell[] = [
  ['其他乙方1', 'conPartyB1Name', text, when('conConsortium')],
  ['其他乙方2', 'conPartyB2Name', text, when('conConsortium')],
  ['其他乙方3', 'conPartyB3Name', text, when('conConsortium')],
  ['其他乙方4', 'conPartyB4Name', text, when('conConsortium')],
]

export const thirdParties: Cell[] = [
  ['丙方单位', 'conPartyCName', text, when('conMultiSubject')],
  ['丁方单位', 'conPartyDName', text, when('conMultiSubject')],
]

export const furtherParties: Cell[] = [
  ['是否联体合同', 'conConsortium', answer],
  ...consortium,
  ['是否多方主体合同', 'conMultiSubject', answer],
  ...thirdParties,
]

/** Whether the duration changes. The server may not store this answer, so a number of changed days counts as yes. */
const changesDuration = (row: Row) => row.conSupIsChangeDuration ?? (row.conSupChangeDuration ? '是' : '')

// Some forms store these two yes/no answers in the fields for a change's direction (`conSupChangeMonType`,
// `conSupChangeDurType`). If the contract has no changed amount or days, those fields are read as the answers.
const moneyAnswer = (row: Row) =>
  String(row.conSupIsChangeMoney ?? '') || (row.conSupChangeMoney ? '' : row.conSupChangeMonType)
const durationAnswer = (row: Row) => String(changesDuration(row)) || row.conSupChangeDurType

export const supplement: Cell[] = [
  ['是否补充合同', 'conSup', answer],
  ['主合同', 'conMasterConName', text, when('conSup')],
  ['是否需更改金额', moneyAnswer, answer, when('conSup')],
  [
    '更改的金额(元)',
    'conSupChangeMonType',
    direction,
    { ...when('conSupIsChangeMoney'), and: ['', 'conSupChangeMoney', amount] },
  ],
  ['是否需更改工期', durationAnswer, answer, when('conSup')],
  [
    '合同工期调整(日历天)',
    'conSupChangeDurType',
    direction,
    {
      show: (row) => isYes(changesDuration(row)),
      and: ['', 'conSupChangeDuration'],
    },
  ],
]

export const creation: Cell[] = [
  ['创建时间', 'conCreateTime', dateTime],
  ['创建人', 'conCreateUserName'],
  ['签字盖章版合同扫描件', 'conScanlist'],
]

/** The last rows of the goods, service and general contracts, from "其他甲方单位" on. */
export const ending = (removed?: Removed, agent?: Cell[3]): Cell[] => [
  ['其他甲方单位', 'conPartyAOtherName'],
  ['合同签订年份', 'conYear'],
  history,
  ...clauses(removed),
  ['乙方单位', 'conPartyBName'],
  ['项目经理', 'conPartyBPm'],
  ...representatives(agent),
  ...furtherParties,
  ...supplement,
  ...creation,
]
