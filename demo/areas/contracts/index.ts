/*
 * Supplies demo data for the contract and guarantee letter screens, plus the records and the list
 * answer for `GeneralContract01`. In `samples`, fixed lists stand beside functions that read the
 * `contract` they are given, so amounts and party names follow that contract. `prepare` takes
 * another route: it writes the five `agreements` into `records`, completes each row with its money
 * tables and then hands them all to `startSampleFlows`. The default export reads the same
 * directory back, so those agreements appear in its list once `prepare` has run.
 */
import { GeneralContract01 } from '../../../src/areas/contracts/GeneralContract01'
import type { Row } from '../../../src/records'
import type { Answers } from '../../answers'
import type { Amended, Samples, World } from '../../area'
import { moment } from '../../records/random'
import { select } from '../../records/select'
import type { Make } from '../../records/words'
import { companies, owner, userByAccount } from '../../server/people'
import { startSampleFlows } from '../../workflow/samples'
import { bank, bankAccount } from '../accounts'
import { projects } from '../projects/projects'
import { timed } from './contracts'

const signing = 'pageD/ContractManage/ContractSigning'
const letters = 'pageD/ContractManage/GuaranteeLetter'

/**
 * Takes the percentage as a whole figure, not a fraction, and rounds to whole yuan:
 * `share(684_500, 85)` is 581,825. Parts rounded one by one may miss the total, which is why
 * `withMoney` subtracts to get the last part.
 */
const share = (total: number, percent: number) => Math.round((total * percent) / 100)

/**
 * Fixes the percentage now and leaves the total for later: the returned function reads
 * `conMoneyTotal` from the contract it is called with, so one `terms` object can serve contracts
 * of different size.
 */
const ofTotal =
  (percent: number): Make =>
  ({ contract }) =>
    share(contract.conMoneyTotal, percent)

/** Goods and service contracts state in percent where a deduction ends, the others in yuan. */
const deductionEnd: Make = (subject) => ([2, 3].includes(subject.contract.conCategory) ? 80 : ofTotal(80)(subject))

/** The terms of every kind of contract; its amounts follow from its total. */
const terms = {
  conPayClause: ['按经审核的进度支付80%，结算审定后付至97%，余款在缺陷责任期满后付清。'],
  conAcceptanceClause: ['按国家现行标准及合同约定验收，一次验收合格。'],
  conDefaultClause: ['逾期履行的，每日按合同价的万分之二支付违约金。'],
  conPartyAOtherName: [''],
  conConsortium: ['0'],
  conMultiSubject: ['0'],
  conScanlist: ['已归档'],
  conVatRate: [6],
  conMoneyTentative: ofTotal(5),
  conProvisionalPe: ofTotal(8),
  conProvisionalM: ofTotal(6),
  conAcMaterialRate: [60],
  conPbAdded: ['保函有效期至竣工验收合格后28天。'],
  conAcAdded: ['预付款在合同生效并收到等额保函后支付。'],
  conRmAdded: ['缺陷责任期满且无质量问题后无息退还。'],
  conScAdded: ['专款专用，凭支付凭证申请。'],
  conPb: ['1', '1', '0'],
  conPbWay: ['银行保函'],
  conPbRate: [10],
  conPbMoney: ofTotal(10),
  conPbBeneficiaryName: [owner.cName],
  conPbBeneficiaryId: [owner.cName],
  conAcPayRate: [10],
  conAcMoney: ofTotal(10),
  conAcBackWay: ['从进度款中按比例扣回'],
  conAcBackStart: ofTotal(30),
  conAcBackEnd: deductionEnd,
  conAcBackTimes: [5],
  conAcBackRate: [20],
  conAcBackStartNu: [3],
  conRmRate: [3],
  conRmMoney: ofTotal(3),
  conRmBackWay: ['从每期进度款中预留'],
  conRmBackStart: ofTotal(10),
  conRmBackEnd: ofTotal(97),
  conRmBackRate: [3],
  conRmBackStartNu: [1],
  conScMoney: ofTotal(2),
  conScBackWay: ['从进度款中按比例扣回'],
  conScBackStart: ofTotal(30),
  conScBackEnd: deductionEnd,
  conScBackRate: [25],
  conScBackStartNu: [3],
  conScBackTimes: [4],
}

/**
 * Where an entry changes a shared term, `...terms` has to come first, because the later key wins.
 * Construction contracts end up with a tax rate of 9 and commodity contracts with 13, while the
 * others keep the 6 from `terms`.
 */
export const samples: Samples = {
  [`${signing}/ConstructionContract`]: { words: { ...terms, conVatRate: [9] } },
  [`${signing}/AgentConstructionContract`]: {
    words: {
      ...terms,
      // These three fields take company names, although their own names end in `Id`;
      // `conPbBeneficiaryId` in `terms` is filled the same way.
      conACClientId: ({ contract }) => contract.conPartyAName,
      conACBidSubjectId: ({ contract }) => contract.conPartyBName,
      conACImplementId: ({ contract }) => contract.conPartyBName,
      conInstallationCost: [0],
      conPurchasePrice: [0],
    },
  },
  [`${signing}/ServiceContract`]: { words: terms },
  [`${signing}/GeneralContract`]: { words: terms },
  [`${signing}/CommodityContract`]: {
    words: {
      ...terms,
      conVatRate: [13],
      conTransportMode: ['公路运输，卖方送货至现场', '铁路运输'],
      conInstallationPeriod: [30, 20],
    },
  },
  [`${letters}/GuaranteeLetterSign`]: {
    words: {
      glsBeneficiaryName: ({ contract }) => contract.conPartyAName,
      glsWarranteeName: ({ contract }) => contract.conPartyBName,
      glsGuarantor: bank,
      pConstructionUnitNameHistory: ({ contract }) => contract.conPartyAName,
      // The same 10 percent as `conPbMoney` in `terms`, so a letter's amount agrees with the
      // guarantee stated in its contract.
      glsMoney: ({ contract }) => share(contract.conMoneyTotal, 10),
    },
  },
  [`${letters}/GuaranteeLetterBack`]: {
    words: {
      glbCompanyName: ({ contract }) => contract.conPartyBName,
      glbBase: ['工程已竣工验收合格，按合同约定退还', '预付款已全部扣回'],
      glbRemark: ['保函原件已当面退还', ''],
    },
  },
}

/**
 * The spread builds new row objects, so the rows passed in keep their own `glbId`.
 */
export const amended: Amended = {
  // A guarantee letter can have been returned (`glbId`) only if the record of its receipt is approved.
  'POST /pm/guarantee/v1/GuaranteeLetter/getGuaranteeLetterSignList': (rows: Row[]) =>
    rows.map((row) => ({ ...row, glbId: row.glsState === 7 ? row.glbId : null })),
}

/** The samples of `GeneralContract01`, each with the state that its flow is brought to. */
const agreements: [name: string, conType: string, total: number, state: number][] = [
  ['房屋征收拆迁协议', '0701', 12_860_000, 1],
  ['厂房拆迁协议', '0701', 8_452_300, 1],
  ['管线迁改补偿协议', '0702', 2_315_000, 7],
  ['青苗及附着物补偿协议', '0702', 684_500, 7],
  ['商铺拆迁协议', '0701', 5_120_000, 0],
]

/**
 * Splits the total twice, by cost and by payment date. In both lists the second amount is the
 * remainder, so each adds up to the total exactly: 684,500 becomes 581,825 + 102,675 and 205,350 +
 * 479,150. `cppSort` counts from 1.
 */
const withMoney = (total: number, payee: string, conId: string): Row => ({
  moneyDtlModels: [
    { cmdName: '房屋补偿费', cmdMoney: share(total, 85) },
    { cmdName: '搬迁及过渡费', cmdMoney: total - share(total, 85) },
  ],
  payPlanModels: [
    { cppName: '协议签订', cppClause: '协议生效后15日内支付30%', cppMoney: share(total, 30), cppRemark: '' },
    { cppName: '腾空交付', cppClause: '验收交付后付清余款', cppMoney: total - share(total, 30), cppRemark: '凭交接单' },
  ].map((row, index) => ({ ...row, conId, cppSort: index + 1 })),
  payeeDtlModels: [{ cpdCName: payee, cpdBankAccount: bankAccount(conId), cpdBank: '中国建设银行江城分行' }],
})

/**
 * All rows are added and completed before any flow starts, since `startSampleFlows` gets the
 * finished `made` list.
 */
export function prepare({ records, flows }: World) {
  const user = userByAccount('demo')!
  const made = agreements.map(([name, conType, conMoneyTotal, state], index) => {
    // Takes every third project, from index 0 to 12 for the five agreements, so `projects` must
    // hold at least 13 entries. A longer `agreements` list needs more of them.
    const { pId, pName } = projects[index * 3]!
    const partner = companies[8 + (index % 2)]!
    const created = moment(index + 2)
    // An approved agreement (state 7) is signed one step after its creation: at index 2, `created`
    // uses 4 and `signed` is 3. The other states get the negative value -7 instead.
    const signed = state === 7 ? index + 1 : -7
    // The literal has no `conId`; the code below reads it from the row that `add` returns.
    const row = records.add(GeneralContract01.directory, {
      conCategory: 0,
      conType,
      conName: pName + name,
      conCode: `XY-2026-00${index + 1}`,
      pId,
      conProjectId: pId,
      conProjectName: pName,
      conPartyAName: owner.cName,
      conPartyAId: owner.cId,
      conPartyBName: partner.cName,
      conPartyBId: partner.cId,
      conMoneyTotal,
      conCurrency: '01',
      conMoneyFlow: 2,
      conIsBidding: 0,
      conBiddingType: '06',
      conRate: null,
      conLowerRate: null,
      conDefectsLiability: 0,
      conConsortium: '否',
      conMultiSubject: '否',
      conSup: '否',
      ...timed(signed, signed, 90, state === 7),
      conCreateTime: created,
      conCreateUserName: user.uName,
    })
    // Has to follow `add`, because the payment rows and the payee's bank account are built from
    // the new `conId`.
    Object.assign(row, withMoney(conMoneyTotal, partner.cName, row.conId))
    return { id: row.conId, family: GeneralContract01, index, user, created, state }
  })
  startSampleFlows({ samples: made, ours: new Set([GeneralContract01.directory]) }, flows)
}

/**
 * `cId` is taken out of the request under a throwaway name, so `select` never sees it among the
 * conditions.
 */
export default {
  'POST /pm/v1/contract/getContractWithMoneyPayList'({ cId: _, ...request }, { records }) {
    // Keeps types of exactly four digits that start with 07, such as '0701' and '0702'. A row
    // without a `conType` is tested as the text 'undefined' and drops out.
    const rows = records.rows(GeneralContract01.directory).filter(({ conType }) => /^07\d\d$/.test(conType))
    // `toReversed` returns a new array, so the rows added last come first without reordering the
    // filtered list in place.
    return select(rows.toReversed(), request)
  },
} satisfies Answers
