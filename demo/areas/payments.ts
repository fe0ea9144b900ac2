import { AdvancePay, ProgressPay, RetentionPay, SettlementPay } from '../../src/areas/payments/ContractPay'
import { ProjectPay } from '../../src/areas/payments/ProjectPay'
import type { Family, Row } from '../../src/records'
import { percent } from '../../src/ui/decimal'
import type { Answers } from '../answers'
import type { Samples, World } from '../area'
import { moment } from '../records/random'
import { companyById, owner, userByAccount } from '../server/people'
import { startSampleFlows } from '../workflow/samples'
import { bank, bankAccount } from './accounts'
import { contracts } from './contracts/contracts'

const claims = 'pageM/ContractPay/PerformanceClaim'

export const steps = { ConstructionProgressPay: ['监理审批', '业主审批'] }

/** A percentage of an amount, rounded to whole cents. */
const share = (total: number, percent: number) => Math.round(total * percent) / 100
const less = (total: number, ...parts: number[]) => share(total - parts.reduce((sum, part) => sum + part, 0), 100)

/** The applicant's figures for a period in which this percentage of the contract was built. */
function progressOf(total: number, built: number): Row {
  const payDone = share(total, built)
  const [payDeductZbj, payDeductYfk, payDoneLaborCost] = [share(payDone, 3), share(payDone, 20), share(payDone, 22)]
  const payApply = less(payDone, payDeductZbj, payDeductYfk)
  return {
    YFKCumulative: share(total, 10),
    payDoneTotalLast: share(total, 25),
    payDoneTotal: share(total, 25 + built),
    payPrepaymentBalance: less(share(total, 5), payDeductYfk),
    payDone,
    payDoneLaborCost,
    payDoneQtjk: less(payDone, payDoneLaborCost),
    payDeductZbj,
    payDeductYfk,
    payApply,
    payLaborCostPayable: payDoneLaborCost,
    payOtherExpensesPayable: less(payApply, payDoneLaborCost),
  }
}

/** Detailed type, the percentages paid before and asked for now, purpose, state of the works. */
const applications: [string, number, number, string, string][] = [
  ['0201', 29.25, 6.37, '支付本期工程进度款', '主体结构施工至十二层'],
  ['0101', 0, 10, '按合同约定支付工程预付款', '临时设施搭设完成'],
  ['0201', 29.25, 8.15, '支付本期工程进度款', '地下室顶板浇筑完成'],
  ['0301', 80, 17, '按审定结算价支付结算款', '已竣工验收'],
  ['0203', 30, 15, '支付本季度监理服务费', '主体施工阶段'],
  ['04', 97, 3, '缺陷责任期满，退还质量保证金', '已移交使用'],
]

/** The contracts of a category whose works are under way, or done. */
const contractsFor = (category: number, isDone: boolean) =>
  contracts.filter(
    ({ conCategory, conSup, conState, conPlanStartDate }) =>
      conCategory === category && conSup === '0' && conPlanStartDate < moment(0) && (conState === '03') === isDone,
  )

/** Those under way come first, so that a progress payment waits at each of its two steps. */
const stateAt = (index: number) => (index < 4 ? 1 : [7, 7, 7, 2, 7, 0, 7][index % 7]!)

function paymentAt(index: number): Row {
  const [detailed, before, now, payRemark, payImageProgress] = applications[index % applications.length]!
  const pool = contractsFor(detailed === '0203' ? 2 : 1, detailed === '0301' || detailed === '04')
  const contract = pool[index % pool.length]!
  const { conId, conMoneyTotal, conPartyAName, conPartyBName } = contract
  const figures = detailed === '0201' ? progressOf(conMoneyTotal, now) : { payApply: share(conMoneyTotal, now) }
  const payTotalLast = share(conMoneyTotal, before)
  const payTotal = share(payTotalLast + figures.payApply, 100)
  return {
    ...figures,
    thisProject: false,
    payType: detailed.slice(0, 2),
    // The ledger opens only payments without a detailed type.
    payTypeDetailed: detailed === '04' || stateAt(index) === 7 ? null : detailed,
    pId: contract.pId,
    conId,
    conType: contract.conType,
    conPartyBName,
    conMoneyTotal,
    conMoneyTentative: share(conMoneyTotal, 5),
    payDraweeName: conPartyAName,
    payPayeeName: conPartyBName,
    payPayeeCaName: conPartyBName,
    payPayeeBank: bank[index % bank.length],
    payPayeeCa: bankAccount(conId),
    payNumber: before ? 4 : 1,
    payTotalLast,
    payTotal,
    payTotalP: percent(payTotal, conMoneyTotal),
    payRemark,
    payImageProgress,
    payIsHistory: '否',
  }
}

const expenses: [purpose: string, payee: string, payApply: number][] = [
  ['施工图审查费', '5', 186_500],
  ['招标代理服务费', '12', 92_400.5],
  ['工程检测费', '8', 254_800],
  ['造价咨询费', '7', 138_000],
]

function expenseAt(index: number): Row {
  const [payRemark, payee, payApply] = expenses[index % expenses.length]!
  const { cName } = companyById(payee)
  const department = ['前期开发部', '合约造价部', '工程管理部'][index % 3]
  return {
    thisProject: true,
    payType: 'ProjectPay',
    payRemark,
    payApply: payApply + index * 1200,
    dName: department,
    payApplicationDepartmentName: department,
    payDraweeName: owner.cName,
    payColAccount: `${cName}基本账户`,
    payPayeeName: cName,
    payPayeeCaName: cName,
  }
}

/**
 * One row of each list starts approved. Otherwise the ledger would find none, and the platform would make up rows for
 * it.
 */
const approvedAtOnce = { payState: 7 }

/** Payments begin as drafts. One store holds all their kinds, so `prepare` starts the right flow for each. */
const drafts = (length: number, rowAt: (index: number) => Row) =>
  Array.from({ length }, (_, index) => ({
    ...rowAt(index),
    payState: 0,
    payCreateTime: moment(index * 3 + 1),
    ...(index === 7 && approvedAtOnce),
  }))

const claimWords = (titles: string[], against: 'conPartyAName' | 'conPartyBName'): Samples[string]['words'] => ({
  claimTitle: titles,
  claimContent: titles.map((title) => `${title}，相关记录及计算书见附件。`),
  claimFpName: ({ contract }) => contract.conPartyAName,
  claimSpName: ({ contract }) => contract.conPartyBName,
  claimConMoney: ({ contract }) => contract.conMoneyTotal,
  pcClaimDtls({ contract, dice }) {
    const cdType = dice.pick([0, 1, 2])
    const cdDuration = cdType === 1 ? 0 : dice.between(5, 45)
    return [{ cdCName: contract[against], cdType, cdDuration, cdCost: cdType && dice.between(20_000, 600_000, 100) }]
  },
})

export const samples: Samples = {
  'pageM/ContractPay': { rows: drafts(23, paymentAt) },
  'pageM/ContractPay/ProjectPay': { rows: drafts(14, expenseAt) },
  [`${claims}/Claim`]: {
    words: claimWords(['场地延迟移交造成停工', '施工图延误导致工期顺延', '地下障碍物处理增加费用'], 'conPartyAName'),
  },
  [`${claims}/Counterclaim`]: {
    words: claimWords(['节点工期延误违约', '质量缺陷返工造成损失', '材料不合格清退'], 'conPartyBName'),
  },
  [`${claims}/AwardTicket`]: {
    words: {
      atType: [1, 0, 1],
      atCName: ({ contract }) => contract.conPartyBName,
      atMoney: [5000, 20_000, 2000],
      atReason: ['临边防护缺失，逾期未整改', '主体结构提前封顶', '项目经理未按约定到岗'],
      atContent: ['罚款从当期进度款中扣除', '奖金随当期进度款支付', '罚款从当期进度款中扣除'],
    },
  },
}

const families: Record<string, Family> = {
  '01': AdvancePay,
  '02': ProgressPay,
  '03': SettlementPay,
  '04': RetentionPay,
  ProjectPay,
}

export function prepare({ records, flows }: World) {
  const made = [false, true].flatMap((thisProject) =>
    records
      .rows(ProjectPay.directory)
      .filter((row) => row.thisProject === thisProject)
      .map((row, index) => {
        const user = flows.history(row.payId)[0]?.user ?? userByAccount(thisProject ? 'zhangwei' : 'xujian')!
        row.payCreateUname = user.uName
        const family = families[row.payType]!
        return { id: row.payId, family, index, user, created: row.payCreateTime, state: stateAt(index) }
      }),
  )
  startSampleFlows({ samples: made, ours: new Set([ProgressPay.directory]) }, flows)
}

export default { 'GET /pm/v1/contract/BjPushContractWhenConPay': () => null } satisfies Answers
