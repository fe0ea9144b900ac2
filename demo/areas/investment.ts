/*
 * Derives the investment screens' sample rows from the projects and their contracts. `rowsOf`
 * walks a list of projects and passes each one's total investment, index and row to a builder such
 * as `planOf` or `applicationOf`. Plans, reports and releases are percentages of that total,
 * whereas fund applications, settlements and final accounts start from contract sums. The monthly
 * report is built on the yearly plan, so a changed percentage in `planOf` carries through to
 * `reportOf`. Everything is computed when the module loads.
 */
import type { Row } from '../../src/records'
import { percent } from '../../src/ui/decimal'
import type { Amended, Samples } from '../area'
import { moment } from '../records/random'
import { companyById } from '../server/people'
import { contracts } from './contracts/contracts'
import { phaseOf } from './projects/life'
import { projects } from './projects/projects'

const directory = 'pageA/InvestmentControl'
const year = Number(moment(0).slice(0, 4))
/**
 * Names and ids are paired by position; a new company needs its place in both lists.
 */
const [owner, designer, consultant, agent] = ['1', '5', '7', '11'].map((id) => companyById(id).cName)

/**
 * The percentage may have decimals, as in 97.6 or 106.4; the result is a whole number.
 */
const share = (total: number, percent: number) => Math.round((total * percent) / 100)
/**
 * `percent` comes from the display code, so its result is turned back into a number before it is
 * stored.
 */
const ratio = (part: number, whole: number) => Number(percent(part, whole))

/**
 * Used to filter the projects before `rowsOf` cuts the list at 23, so the limit counts finished
 * projects only.
 */
const isDone = (project: Row) => ['built', 'inUse'].includes(phaseOf(project))

/** One row for each of up to 23 projects; all figures of a row follow from its project's total investment. */
const rowsOf = (make: (total: number, index: number, project: Row) => Row, about = projects) => ({
  rows: about
    .slice(0, 23)
    .map((project, index) => ({ pId: project.pId, pid: project.pId, ...make(project.pInvTotal, index, project) })),
})

/** The percentage of the year's plan that falls to each month. */
const months = [5, 3, 8, 9, 10, 10, 8, 8, 10, 11, 10, 8]
/**
 * Each stage covers three months of the plan, so the four entries just fill the year.
 */
const stages = ['土方开挖', '基础施工', '主体结构施工', '安装及装修']

/**
 * Cumulative amounts are taken from the running percentage, not from adding up rounded months, so
 * rounding errors don't pile up. The months add up to 100, which makes December equal the full
 * amount. For an investment of 30,000,000, March plans 8 percent, or 2,400,000, and has reached 16
 * percent, or 4,800,000.
 */
function scheduleOf(investment: number, payment: number): Row[] {
  let reached = 0
  return months.map((part, index) => {
    reached += part
    return {
      imsPlannedInv: share(investment, part),
      imsAnnualProportion: part,
      imsCumulativeInv: share(investment, reached),
      imsCumulativeInvProportion: reached,
      imsPlannedPay: share(payment, part),
      imsPayProportion: part,
      imsCumulativePay: share(payment, reached),
      imsCumulativePayProportion: reached,
      imsImgProgress: stages[Math.floor(index / 3)],
    }
  })
}

/**
 * Plans 30 percent of the total as this year's investment and 24 percent as payments. The
 * percentages depend on each other: 19 scheduled so far less 16 paid leaves the 3 carried over.
 * Change one and the others must follow.
 */
function planOf(total: number): Row {
  const [investment, payment] = [share(total, 30), share(total, 24)]
  return {
    ipvDName: owner,
    ipvDeclareYear: year,
    ipvConstructionStage: '04',
    ipvBudgetTotal: total,
    ipvDoneLastYear: share(total, 20),
    ipvAccumulatedSchedule: share(total, 19),
    ipvCumulativePay: share(total, 16),
    ipvCarryOver: share(total, 3),
    ipvScheduledPlan: share(total, 25),
    ipvReleasedPlan: share(total, 22),
    ipvTotalFunds: share(total, 25),
    ipvPlannedInvestment: investment,
    ipvPlannedPay: payment,
    ipvAnnualInv: investment,
    ipvAnnualPay: payment,
    ipvLImgProgress: '完成场地平整及桩基施工',
    ipvTImgProgress: '主体结构封顶，安装工程完成四成',
    invMonthlySchedules: scheduleOf(investment, payment),
  }
}

/**
 * Reports on one month of the project's own plan, scaled by how well the plan was kept.
 */
function reportOf(total: number, index: number): Row {
  const plan = planOf(total)
  // Runs from November down to June and starts again, so `month - 1` is always a valid index into
  // the twelve monthly rows.
  const month = 11 - (index % 6)
  const { imsPlannedInv, imsCumulativeInv, imsImgProgress } = plan.invMonthlySchedules[month - 1]
  const kept = [104, 92, 100, 87][index % 4]!
  // Month and year to date use the same rate. With a total of 100,000,000 at index 0, November
  // plans 3,000,000 and 27,600,000 to date; at 104 percent that gives 3,120,000 and 28,704,000.
  const [done, annual] = [share(imsPlannedInv, kept), share(imsCumulativeInv, kept)]
  // Adds what was done before this year: in the same example 20,000,000 + 28,704,000 = 48,704,000.
  const all = plan.ipvDoneLastYear + annual
  // The four investment parts below take 10, 15, 70 and 5 percent of the month's figure, so they
  // have to keep adding up to 100.
  return {
    ...plan,
    icmDName: owner,
    icmReportingYear: year,
    icmReportingMonth: month,
    imsPlannedInv,
    imsCumulativePay: plan.ipvDoneLastYear + imsCumulativeInv,
    icmMonthlyInvestment: done,
    icmMonthlyProportion: kept,
    icmAnnualInvestment: annual,
    icmAnnualProportion: ratio(annual, plan.ipvPlannedInvestment),
    icmBudgetInvestment: all,
    icmAllBudgetInv: all,
    icmBudgetProportion: ratio(all, total),
    icmCompleted: kept >= 100 ? 1 : 0,
    icmImgProgress: imsImgProgress,
    icmImageProgress: imsImgProgress,
    icmMeasures: '增加作业面，落实材料供应',
    icmLanInvAmt: share(done, 10),
    icmDeviceInvAmt: share(done, 15),
    icmInfrastructureInvAmt: share(done, 70),
    icmOtherInvAmt: share(done, 5),
    icmLanExpAmt: share(done, 10),
    icmDeviceExpAmt: share(done, 12),
    icmInfrastructureExpAmt: share(done, 56),
    icmPayComposition: '工程进度款、设备款及征地补偿款',
    icmAwards: '市级安全文明标准化工地',
    icmAnalysisReport: kept >= 100 ? '本月投资按计划完成。' : '受连续降雨影响，本月投资略低于计划。',
    icmOutputValue: share(done, 85),
    icmNewConsArea: index % 3 ? 0 : 4800,
    icmRemark: '',
    icmCompletionValue: 0,
    icmCompletedArea: 0,
    icmPersonnelNum: 120 + index * 7,
  }
}

/**
 * The municipal, county, enterprise and bank shares of 12, 3, 6 and 9 percent make up the 30
 * percent released for the year. `pSiteArea` falls back to a figure based on the index only when
 * it is null or undefined, so a 0 would stand.
 */
const releaseOf = (total: number, index: number, project: Row): Row => ({
  ippPType: ['市政基础设施', '社会事业', '保障性住房'][index % 3],
  ippInvestor: owner,
  ippBuildContent: project.pOverview,
  ippBuildNature: index % 3 ? '续建' : '新建',
  ippBuildPeriod: `${project.pInterventionYear}-${project.pInterventionEndYear}`,
  ippPlanInv: total,
  ippAccumulatedFunds: share(total, 20),
  ippProgressLastYear: '完成场地平整及桩基施工',
  ippNowYearProgress: '主体结构封顶',
  ippLandArea: project.pSiteArea ?? 60 + index * 4.5,
  ippNewLandArea: 12,
  ippConstructionSite: project.pAddress,
  ippRemarks: '',
  ippMajorProjects: '市重点建设项目',
  ippSpecialPlan: '已列入市级专项规划',
  ippLiableCompany: owner,
  ippAnnualReleaseFunds: share(total, 30),
  ippMunicipalFunds: share(total, 12),
  ippCountyFunds: share(total, 3),
  ippEnterpriseFunds: share(total, 6),
  ippBankLoans: share(total, 9),
  ippOtherFunds: 0,
  ippYear: year,
  ippDocNumber: `江发改投资〔${year}〕${index + 101}号`,
  ippReleaseFunds: share(total, 8),
  ippAnnualAccumFund: share(total, 49),
})

const contractsOf = ({ pId }: Row) => contracts.filter((contract) => contract.pId === pId)
/**
 * Gives 0 for an empty list. A row without the field would turn the whole sum into NaN.
 */
const sumOf = (rows: Row[], field: string) => rows.reduce((sum, row) => sum + row[field], 0)

/**
 * The total investment that `rowsOf` passes first isn't used; amounts come from the project's
 * contracts. Applied, current and remaining shares are 30, 10 and 60 percent. The third contract
 * has no file, and the others get a 'sample-' id, a prefix that `amended` looks for.
 */
function applicationOf(_: number, index: number, project: Row): Row {
  const lines = contractsOf(project).map(({ conId, conName, conCode, conMoneyTotal }, line) => ({
    conName,
    conCode,
    conMoneyTotal,
    fsadHaveApplied: share(conMoneyTotal, 30),
    fsadCurrentApplied: share(conMoneyTotal, 10),
    fsadRemaining: share(conMoneyTotal, 60),
    fsadFile: line === 2 ? null : `sample-${conId}`,
  }))
  // Sums the rounded lines instead of taking shares of the sum, so the heading agrees with the
  // table. A project without contracts gets zeros and an empty list.
  return {
    fsaBudgetApproval: sumOf(lines, 'conMoneyTotal'),
    fsaHaveApplied: sumOf(lines, 'fsadHaveApplied'),
    fsaCurrentApplied: sumOf(lines, 'fsadCurrentApplied'),
    fsaRemaining: sumOf(lines, 'fsadRemaining'),
    fsaApplyBatch: `第${(index % 4) + 1}批`,
    fsaApplyDate: moment(index * 3 + 1),
    fsaUseDate: moment(index * 3 - 20),
    schemeApplyDtlModels: lines,
  }
}

/** An item's name and its percentage of the item above; then its own items, or its unit and price. */
type Item = [name: string, part: number, below: Item[] | [unit: string, price: number] | null]

/**
 * The parts on one level add up to 100 under each parent, for example 80 + 15 + 5 at the top. A
 * new item has to take its share from its neighbours.
 */
const estimate: Item[] = [
  [
    '建筑安装工程费',
    80,
    [
      [
        '土建工程',
        70,
        [
          [
            '基础工程',
            25,
            [
              ['土方开挖及外运', 30, ['m³', 50]],
              ['钻孔灌注桩', 70, ['m', 1250]],
            ],
          ],
          ['主体结构', 75, ['m²', 2000]],
        ],
      ],
      ['机电安装工程', 30, ['m²', 800]],
    ],
  ],
  [
    '工程建设其他费',
    15,
    [
      ['勘察设计费', 60, null],
      ['工程监理费', 40, null],
    ],
  ],
  ['基本预备费', 5, null],
]

/**
 * Works down the tree, each item's total being the base for the items below it. From 100,000,000,
 * the shares of 80, 70, 25 and 30 percent lead to 4,200,000 for the first measured item; at a
 * price of 50 that is a count of 84,000. `ratio` gives a percentage, so the price is multiplied by
 * 100 to get a plain quantity.
 */
const itemsOf = (items: Item[], above: number): Row[] =>
  items.map(([bddName, part, below]) => {
    const bddTotal = share(above, part)
    // Tells the two kinds of array apart: a unit and price start with a string, a list of items
    // with another array. Null gives undefined and so counts as not measured.
    const measured = typeof below?.[0] === 'string'
    // An item without a measure is priced at its own total, which makes its count 1.
    const [bddUnit, bddPrice] = measured ? (below as [string, number]) : ['项', bddTotal]
    const childNodes = below && !measured ? itemsOf(below as Item[], bddTotal) : null
    return {
      bddName,
      bddUnit,
      bddPrice,
      bddCount: ratio(bddTotal, bddPrice * 100),
      bddTotal,
      bddRemark: '',
      childNodes,
    }
  })

export const samples: Samples = {
  [`${directory}/InvestmentControlmanageMl`]: rowsOf((total, index) => ({
    icmYear: String(year),
    icmLegalPersonName: owner,
    icmGenerationUnitName: agent,
    generationUnitNameHistory: agent,
    icmInvestmentEstimation: total,
    icmCompleteYnvestmentY: share(total, 30),
    icmInvestmentFundsY: share(total, 24),
    icmPlanSource: '01',
    icmLength: 320 + index * 40,
    icmWidth: 40,
    icmMeasureArea: (320 + index * 40) * 40,
  })),
  [`${directory}/InvestmentPlanYear`]: rowsOf(planOf),
  [`${directory}/InvestmentCompleteMonth`]: rowsOf(reportOf),
  [`${directory}/InvFundRelease`]: rowsOf((...given) => ({ ...releaseOf(...given), haveIfrId: true })),
  [`${directory}/InvFundRelease01`]: rowsOf((...given) => ({ ...releaseOf(...given), haveIfrId: false, ifrState: 0 })),
  [`${directory}/FundSchemeApply`]: rowsOf(applicationOf),
  [`${directory}/BudgetDeclare`]: rowsOf((total) => ({
    bdPreparedByName: designer,
    bdAuditUnitName: consultant,
    bdRemark: '按已批复的初步设计编制',
    bdMoney: total,
    bdAuditAmt: share(total, 97.6),
    invBudgetDeclareDtls: itemsOf(estimate, total),
  })),
  [`${directory}/SettlementApply`]: rowsOf((_, __, project) => {
    // Settles the first contract found for the project. A finished project among those shown must
    // have at least one, because destructuring undefined would throw while the module loads.
    const { conMoneyTotal, conPartyBName } = contractsOf(project)[0]!
    return {
      saBudgetAmount: conMoneyTotal,
      saContractorName: conPartyBName,
      saSupervisorName: '华信工程监理有限公司',
      saCostConsultName: consultant,
      saContractorAmount: share(conMoneyTotal, 106.4),
      saSupervisorAmount: share(conMoneyTotal, 102.1),
      saCostConsultAmount: share(conMoneyTotal, 99.3),
    }
  }, projects.filter(isDone)),
  [`${directory}/FinalAccountsApply`]: rowsOf((_, __, project) => {
    // Uses the sum of all the project's contracts, unlike the settlement above, so the approved
    // and submitted amounts are shares of that sum.
    const faTotalContract = sumOf(contractsOf(project), 'conMoneyTotal')
    return {
      faTotalContract,
      faRemark: '各合同均已完成结算审核',
      faTotalApproved: share(faTotalContract, 99.3),
      faSubmitCost: share(faTotalContract, 104.8),
    }
  }, projects.filter(isDone)),
}

/**
 * Depends on the ids written by `applicationOf`; the prefix must be the same in both places.
 * `String` lets the test work for a request that isn't text, and other ids get the data back
 * unchanged.
 */
export const amended: Amended = {
  // A fund application's line sends the id of a file relation here, where other screens send a record's id.
  'GET /tvbpm/v1/flow/getfilerelationlist': (data, { request }) =>
    String(request).startsWith('sample-') ? { ...data, FileRelationid: request } : data,
}
