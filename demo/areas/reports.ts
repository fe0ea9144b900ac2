import type { Row } from '../../src/records'
import { page, type Answers, type Call } from '../answers'
import type { Saved } from '../area'
import { Dice } from '../records/random'
import { phaseOf } from './projects/life'
import { projects } from './projects/projects'

/** The projects that the group reports on: all but those that have been handed over. */
const running = projects.filter(
  (project) => project.pParentId === '0' && project.pStatus && phaseOf(project) !== 'inUse',
)
const stages = ['完成桩基施工', '主体结构施工至三层', '主体结构封顶', '完成外立面及机电安装']
const costs = { fsOne: 12, fsTwo: 4, fsThree: 66, fsFour: 8, fsFive: 6, fsSix: 4, fsSeven: 0 }

/** What is told of works under way, and of those that begin soon. */
const underWay = {
  prProUnder:
    '现场共投入作业人员186人、塔吊4台，1#、2#楼主体结构施工，3#楼基础底板浇筑，地下室外墙防水同步进行，现场质量安全受控。',
  prProcedures: '立项、用地、规划和施工许可均已取得，正在办理夜间施工许可。',
}
const beginning = {
  prProUnder: '场地平整和临时设施搭设已完成，施工人员和机械陆续进场。',
  prProcedures: '已取得立项批复、用地规划许可证和工程规划许可证，施工许可证正在办理，预计下月取得。',
}

/** What a project has invested by a month, in units of 10,000 yuan. Every figure follows from the project's total. */
function progress(project: Row, month: number) {
  const { pId, pInvTotal } = project
  const isAhead = phaseOf(project) === 'ahead'
  const dice = new Dice(`invested ${pId}`)
  const total = pInvTotal / 10_000
  const before = Math.round((total * dice.between(20, 40)) / 100)
  const planned = Math.round((total * dice.between(20, 30)) / 100)
  const monthly = Math.round((planned * dice.between(70, 100)) / 1200)
  const behind = monthly * 12 < planned * 0.85
  return {
    total,
    before,
    planned,
    monthly,
    thisYear: monthly * month,
    yearRate: Math.round((monthly * month * 1000) / planned) / 10,
    totalRate: Math.round(((before + monthly * month) * 1000) / total) / 10,
    quarters: [1, 2, 3, 4].map((quarter) => Math.round((planned * quarter) / 4)),
    texts: {
      ...(isAhead ? beginning : underWay),
      prImgProgress: isAhead ? '施工准备' : stages[Math.ceil(month / 3) - 1],
      prWhetherLag: behind ? 1 : 0,
      prReasonLag: behind ? '受连续降雨和管线迁改影响，土方外运较计划滞后约二十天。' : '',
    },
  }
}

const perQuarter = (name: string, values: unknown[]) =>
  Object.fromEntries(['One', 'Two', 'Three', 'Four'].map((number, index) => [name + number, values[index]]))

/** A project's line in the month's report. */
function reportLine(project: Row, month: number): Row {
  const { before, planned, monthly, thisYear, yearRate, totalRate, quarters, texts } = progress(project, month)
  return {
    pName: project.pName,
    pCode: project.pCode,
    pCompetentDepartmentName: project.pCompetentDepartmentName,
    prDoneLastYear: before,
    prPlannedInvestment: planned,
    prTImgProgress: stages[3],
    ...perQuarter('prProgressQuarter', stages),
    ...perQuarter('prInvQuarter', quarters),
    ...texts,
    prCompleteInv: monthly * 10_000,
    prYearInv: thisYear * 10_000,
    prInvRate: yearRate,
    prMonthInv: (before + thisYear) * 10_000,
    prMonthInvRate: totalRate,
    prSuggest: texts.prWhetherLag ? '增加两台套土方设备，请相关部门协调管线产权单位于本月底前完成迁改。' : '',
  }
}

const kept = ['pId', 'pName', 'pOverview', 'pImpState', 'pType', 'pPlanStartDate', 'pPlanCompleteDate', 'pUseUnit']

/** A project's row of the monthly query. */
function statement(project: Row, month: number): Row {
  const { total, before, planned, monthly, thisYear, yearRate, totalRate, quarters, texts } = progress(project, month)
  return {
    ...Object.fromEntries(kept.map((field) => [field, project[field]])),
    pConsPeriod: `${project.pPlanStartDate.slice(0, 7)}~${project.pPlanCompleteDate.slice(0, 7)}`,
    pIsProjectApproval: 1,
    pInvCaliber: '01',
    pBuildModel: '02',
    pDepartmentName: project.pCompetentDepartmentName,
    ...Object.fromEntries(Object.entries(costs).map(([field, share]) => [field, Math.round(total * share) / 100])),
    ipvDoneLastYear: before,
    ipvPlannedInvestment: planned,
    ipvTImgProgress: stages[3],
    ...perQuarter('progressQuarter', stages),
    ...perQuarter('invQuarter', quarters),
    ...texts,
    prCompleteInv: monthly,
    prYearInv: thisYear,
    prMonthInv: before + thisYear,
    prInvRate: yearRate,
    prMonthInvRate: totalRate,
  }
}

/** Two editions save their reports as kinds of their own, and list them with all reports of the period. */
const periods: Record<string, string> = { '040202': '0402', '040303': '0403' }
export const saved: Saved = {
  '/pm/OA/WorkReport/createOrUpdateOaWorkReport': (row) => void (row.wrType = periods[row.wrType] ?? row.wrType),
}

const thisMonth = () => new Date().getMonth() + 1
const read = '/pm/OA/WorkReport/getOaWorkReportById'

export default {
  [`GET ${read}`]: (request: Row, call: Call) => {
    const report = call.records.answer(read)!(request, call) as Row
    if (report.wrType !== '0403') return report
    return { ...report, oaProReports: running.slice(0, 3).map((project) => reportLine(project, thisMonth())) }
  },

  'POST /pm/v1/project/getProMonthlyReport': ({ month, ...request }) =>
    page(
      running.map((project) => statement(project, Number(month) || thisMonth())),
      request,
    ),

  'POST /pm/v1/project/getProjectInvStatistics': ({ month }) => {
    const all = running.map((project) => progress(project, Number(month) || thisMonth()))
    const sum = (of: (one: (typeof all)[number]) => number) => all.reduce((total, one) => total + of(one) * 10_000, 0)
    return {
      pinvTotal: sum(({ total }) => total),
      ipvDoneLastYearTotal: sum(({ before }) => before),
      ipvPlannedInvTotal: sum(({ planned }) => planned),
      prCompleteInvTotal: sum(({ monthly }) => monthly),
      prYearInvTotal: sum(({ thisYear }) => thisYear),
      prMonthInvTotal: sum(({ before, thisYear }) => before + thisYear),
    }
  },
} satisfies Answers
