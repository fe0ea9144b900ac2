/*
 * Shows contract payments as one shared list and a separate details family for each kind. The list
 * has no details of its own: a row's `payType` picks an entry of `kinds`, whose code leads to the
 * family that `payment` built for it. The task's name and flow template are worked out from the
 * record, because service payments differ within a kind. `payee` is exported for other payment
 * details.
 */
import { amount, answer, cut, dictionary, family, reworded, type Cell } from '@/records'
import { getConPayBypayId, getConPayList } from '@/server/api/contracts'
import { kinds, taskNameOf, templateOf, typeName, type Kind } from './kinds'

export const payee: Cell[] = [
  ['收款单位', 'payPayeeName'],
  ['收款单位账户户名', 'payPayeeCaName'],
  ['收款单位开户银行', 'payPayeeBank'],
  ['收款单位账号', 'payPayeeCa'],
]

/**
 * The families and the list's targets both use this, so their paths agree.
 */
const directoryOf = ({ code }: Kind) => `pageM/ContractPay/${code}`

/** One list holds the payments of all four kinds. */
export const ContractPay = family({
  directory: 'pageM/ContractPay',
  name: '合同支付',
  key: 'payId',
  list: {
    load: getConPayList,
    filter: { thisProject: false },
    search: 'conName',
    placeholder: '搜索合同名称',
    // The first request sets the size to "10" and adds no `conCategory`; later ones keep the
    // body's size and send category 0.
    request: (body, moment) => (moment === 'first' ? { ...body, size: '10' } : { ...body, conCategory: 0 }),
    ownTitle: true,
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['支付类型：', 'payType', dictionary('Tarvex_ZFLX')],
      ['本期申领金额(元)：', 'payApply', amount],
      ['创建时间：', 'payCreateTime', cut(10)],
      ['创建人：', 'payCreateUname'],
    ],
    state: 'payState',
    // Type "01" leads to `pageM/ContractPay/AdvancePay/AdvancePayDetails`. A type that `kinds`
    // doesn't hold gives undefined, not a broken path.
    target: ({ payType, payId }) => {
      const kind = kinds[payType]
      return kind && { path: `${directoryOf(kind)}/${kind.code}Details`, query: { entityID: payId } }
    },
  },
})

/**
 * The cells in `more` follow the shared ones. A requested amount that formats to an empty text is
 * shown as 0.00元.
 */
const payment = (kind: Kind, ...more: Cell[]) =>
  family({
    directory: directoryOf(kind),
    name: kind.name,
    key: 'payId',
    details: {
      load: getConPayBypayId,
      pieces: [
        { kind: 'heading', text: '合同基础信息' },
        ['项目名称', 'pName'],
        ['合同名称', 'conName'],
        ['合同编号', 'conCode'],
        ['合同金额(元)', 'conMoneyTotal', amount],
        ['支付类型', 'payType', typeName],
        ['暂列金额', 'conMoneyTentative', amount],
        ['付款单位', 'payDraweeName'],
        { kind: 'heading', text: '收款单位信息' },
        ...payee,
        { kind: 'heading', text: '支付申请信息' },
        ['收付单据编号', 'payCode'],
        ['本期申请支付', 'payApply', reworded(amount, (shown) => String(shown) || '0.00元')],
        ['截止上期累计支付', 'payTotalLast', amount],
        ['截止本期累计支付', 'payTotal', amount],
        ['付款进度', 'payTotalP'],
        ['付款用途与说明', 'payRemark'],
        ['形象进度', 'payImageProgress'],
        ...more,
      ],
      task: {
        taskname: (record, env) => taskNameOf(kind, record, env),
        templatecode: kind.template,
        // Can replace the kind's default template: a "02" payment of detailed type "0202" normally
        // gets `ServiceProgressPay`.
        templatecodeOf: (record, env) => templateOf(kind, record, env),
        projectid: 'pId',
        solutionid: null,
      },
    },
  })

const history: Cell = ['是否历史数据', 'payIsHistory', answer]

/**
 * These keys must exist in `kinds`: `directoryOf` takes the kind apart at once, so a missing one
 * would throw on import.
 */
export const AdvancePay = payment(kinds['01']!, history)
export const ProgressPay = payment(kinds['02']!, history)
export const SettlementPay = payment(kinds['03']!, history)
export const RetentionPay = payment(kinds['04']!)
