/*
 * Describes the payment ledger and two separate detail screens for payments. The ledger has two
 * tabs over one endpoint, contract payments and project costs, told apart by `thisProject`. A row
 * opens the payment's own screen elsewhere, which `toPayment` picks from `payType` and
 * `payTypeDetailed`. The three families share a directory and a key.
 */
import { amount, contractType, day, dictionary, family, type Cell, type Target } from '@/records'
import { getConPayBypayId, getConPayList } from '@/server/api/contracts'

/**
 * The detail families below share this directory too, so only their `file` keeps their paths
 * apart.
 */
const directory = 'pageE/Statistic/PayAccount'
const paymentType = dictionary('Tarvex_ZFLX', '01', '02', '03')

/** The payment family that a row opens, by `payType`. */
const kinds: Record<string, string> = { '04': 'RetentionPay', ProjectPay: 'ProjectPay' }
/** Rows of these types open their payment only if they have no `payTypeDetailed`. */
const plainKinds: Record<string, string> = { '01': 'AdvancePay', '02': 'ProgressPay', '03': 'SettlementPay' }

/**
 * Returns undefined when no payment screen fits the row.
 */
const toPayment: Target = ({ payType, payTypeDetailed, payId }) => {
  // `kinds` is asked first, so "04" opens `RetentionPay` whether or not there is a
  // `payTypeDetailed`. Type "02" opens `ProgressPay` when that field is empty, and nothing when it
  // is filled. An unknown type opens nothing either.
  const kind = kinds[payType] ?? (payTypeDetailed ? undefined : plainKinds[payType])
  // The kind is used twice, as in `ProgressPay/ProgressPayDetails`.
  return kind && { path: `pageM/ContractPay/${kind}/${kind}Details`, query: { entityID: payId } }
}

/**
 * Replaces the list's default lines on the project cost tab, where the contract's name, type and
 * amount are not shown.
 */
const feeLines: Cell[] = [
  ['编报部门：', 'dName'],
  ['付款单位：', 'payDraweeName'],
  ['收款单位：', 'payPayeeName'],
  ['费用申请编号：', 'payCode'],
  ['费用金额(元)：', 'payApply', amount],
]

/**
 * Both tabs ask for `payState` "7" and differ in `thisProject`. The first has no lines of its own
 * and so uses the list's.
 */
export const PayAccount = family({
  directory,
  name: '支付台账',
  key: 'payId',
  list: {
    load: getConPayList,
    search: 'pName',
    ownTitle: true,
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['合同类型：', 'conType', contractType],
      ['合同金额(元)：', 'conMoneyTotal', amount],
      ['支付类型：', 'payType', paymentType],
      ['本期申请金额(元)：', 'payApply', amount],
    ],
    target: toPayment,
    tabsAnew: true,
    tabs: [
      ['合同支付', { filter: { payState: '7', thisProject: false } }],
      ['项目费用', { filter: { payState: '7', thisProject: true }, lines: feeLines }],
    ],
  },
})

// No screen links to the two details below: the ledger's rows open the payments' own details.

export const ContractPayAccount = family({
  directory,
  name: '合同支付台账',
  key: 'payId',
  details: {
    file: 'condetails',
    ownTitle: true,
    load: getConPayBypayId,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['合同类型', (_, { query }) => query.contype, contractType],
      ['合同金额（元）', 'conMoneyTotal', amount],
      ['乙方单位', 'conPartyBName'],
      ['申请期数', 'payNumber'],
      ['支付类型', 'payType', paymentType],
      ['本期申请金额（元）', 'payApply', amount],
      ['创建时间', 'payCreateTime', day],
      ['创建人', 'payCreateUname'],
    ],
  },
})

/**
 * Loads by the same call as the contract payment details, but shows the payee's account and the
 * purpose in place of the contract's fields.
 */
export const ProjectPayAccount = family({
  directory,
  name: '项目费用台账',
  key: 'payId',
  details: {
    file: 'prodetails',
    ownTitle: true,
    load: getConPayBypayId,
    pieces: [
      ['项目名称', 'pName'],
      ['编报部门', 'dName'],
      ['付款单位', 'payDraweeName'],
      ['收款单位', 'payPayeeName'],
      ['收款单位账户户名', 'payPayeeCaName'],
      ['收款单位开户银行', 'payPayeeBank'],
      ['收款单位账号', 'payPayeeCa'],
      ['费用申请编号', 'payCode'],
      ['费用金额（元）', 'payApply', amount],
      ['用途与说明', 'payRemark'],
      ['创建时间', 'payCreateTime', day],
      ['创建人', 'payCreateUname'],
    ],
  },
})
