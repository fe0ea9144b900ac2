/*
 * Describes a lookup of one project's investment in a chosen month: a search screen, then details
 * laid out in titled sections. The details name no loader and take their row from the search
 * screen, while the year and month in many labels come from the query. The helpers below build the
 * cells, so the cost lines and their total draw on one table, and amounts share one format.
 */
import { implementer } from '@/areas/projects/shared'
import { amountOrZero, day, dictionary, family, oneIsYes, wholeDate, type Cell, type Env, type Row } from '@/records'
import { sum } from '@/ui/decimal'

/**
 * Each pair is a label and its field. The details spread this table into lines and `total` adds up
 * the same fields, so a pair added here shows up in both.
 */
const costs: [string, string][] = [
  ['征地拆迁费用(万元)', 'fsOne'],
  ['工程前期费(万元)', 'fsTwo'],
  ['工程建安费(万元)', 'fsThree'],
  ['工程其他费(万元)', 'fsFour'],
  ['工程预备费(万元)', 'fsFive'],
  ['建设期利息/其他(万元)', 'fsSix'],
  ['其他(万元)', 'fsSeven'],
]
/**
 * A missing, null or empty cost counts as 0. With `fsOne` at 100, `fsTwo` empty and the others
 * missing, the total is 100.
 */
const total = (row: Row) => sum(...costs.map(([, field]) => row[field] || 0))

/**
 * Each entry holds a quarter's name, its progress field and its investment field, in the order in
 * which `rows` below takes them apart.
 */
const quarters = [
  ['一季度', 'progressQuarterOne', 'invQuarterOne'],
  ['二季度', 'progressQuarterTwo', 'invQuarterTwo'],
  ['三季度', 'progressQuarterThree', 'invQuarterThree'],
  ['四季度', 'progressQuarterFour', 'invQuarterFour'],
] as const

/** Builds a label from the year and month that were chosen on the search screen. */
const inYear =
  (write: (year: string, month: string) => string) =>
  (_: Row, { query }: Env) =>
    write(query.year ?? '', query.month ?? '')

/**
 * A label can also be a function, such as one made by `inYear`. With the year 2024 the first of
 * those lines speaks of the end of 2023; with no year, the `year &&` in it leaves a blank where
 * the subtraction would give -1.
 */
const amounts = (...lines: [Cell[0], string][]) => lines.map(([label, field]): Cell => [label, field, amountOrZero])

/** One project's investment in a month. The details show the row that the search screen hands over. */
export const WorkReportMonthlyExport = family({
  directory: 'pageH/OA/WorkReport/WorkReportMonthlyExport',
  name: '项目月报查询',
  key: 'pId',
  screens: { index: () => import('./MonthlyQuery.vue') },
  details: {
    handed: 'list',
    config: ['pImpCompany'],
    pieces: [
      {
        kind: 'section',
        title: '基本信息',
        pieces: [
          ['项目名称', 'pName'],
          ['项目概况', 'pOverview'],
          ['建设起始年月~建设截止年月', 'pConsPeriod'],
          ['建设截止年月', 'pPlanCompleteDate', wholeDate],
          ['实施状态', 'pImpState', dictionary('Tarvex_SSZT')],
          ['是否取得立项批复', 'pIsProjectApproval', oneIsYes],
          ['项目类别', 'pType', dictionary('Tarvex_XMLBJT')],
          ['责任单位', implementer],
        ],
      },
      {
        kind: 'section',
        title: '项目总投资',
        pieces: [
          ...amounts(...costs),
          ['合计(万元)', total, amountOrZero],
          ['投资口径', 'pInvCaliber', dictionary('Tarvex_TZKJ')],
          ...amounts(
            [inYear((year) => `截止${year && Number(year) - 1}年末累计完成投资(万元)`), 'ipvDoneLastYear'],
            [inYear((year) => `${year}年计划完成投资(万元)`), 'ipvPlannedInvestment'],
          ),
          ['开工时间', 'pPlanStartDate', day],
          ['完工时间', 'pPlanCompleteDate', day],
          [inYear((year) => `${year}年度计划形象进度`), 'ipvTImgProgress'],
        ],
      },
      {
        kind: 'section',
        title: inYear((year) => `${year}年进度节点分解`),
        pieces: [
          {
            kind: 'cards',
            // The row keeps the quarters side by side in separate fields, but cards need a row
            // each. This makes four small rows with the same keys, which `title` and `lines` below
            // refer to.
            rows: (row) =>
              quarters.map(([name, progress, invested]) => ({
                name,
                progress: row[progress],
                invested: row[invested],
              })),
            title: 'name',
            lines: [
              ['形象进度：', 'progress'],
              ['累计完成当年投资额(万元)：', 'invested', amountOrZero],
            ],
          },
        ],
      },
      { kind: 'section', title: '城建计划项目', pieces: [['实施单位', implementer]] },
      {
        kind: 'section',
        title: '集中建设项目',
        pieces: [
          ['使用单位', 'pUseUnit'],
          ['实施单位', implementer],
          ['全过程咨询（项目管理）单位', 'pDepartmentName'],
          ['建设模式', 'pBuildModel', dictionary('Tarvex_JSMS')],
        ],
      },
      {
        kind: 'section',
        title: inYear((year, month) => `${year}年${month}月投资完成情况统计表`),
        pieces: [
          ['项目在建情况', 'prProUnder'],
          ['前期手续办理情况', 'prProcedures'],
          ['本月末形象进度', 'prImgProgress'],
          ...amounts(
            ['本月完成投资（万元）', 'prCompleteInv'],
            ['当年累计完成投资（万元）', 'prYearInv'],
            ['当年投资完成率（%）', 'prInvRate'],
            ['本月末项目累计完成投资(万元)', 'prMonthInv'],
            ['本月末项目累计投资完成率(%)', 'prMonthInvRate'],
          ),
          ['项目进度评估是否滞后', 'prWhetherLag', oneIsYes],
          ['项目进度评估滞后原因', 'prReasonLag'],
        ],
      },
    ],
  },
})
