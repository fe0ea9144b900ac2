/*
 * Takes the family that `officeReport` builds and adapts it to a monthly report with one card per
 * project. Each override spreads the matching part of `base` first, so whatever isn't named here
 * stays as it was. The list gets its own lines, the details gain a heading and the project cards
 * after the common pieces, and the form's submit settings gain a `handler`.
 */
import { amount, cut, family, flowState, month, oneIsYes, text, wan, written, type Cell } from '@/records'
import { oneDay } from './office'
import { officeReport } from './officeReport'

/**
 * Shared options for the lines that hold free text.
 */
const long = { long: true }

/** A line with the progress at the end of a quarter, and the year's investment up to then. */
const quarter = (label: string, field: string, invested: string): Cell => [
  label,
  field,
  written((progress) => `工程形象进度：${progress || ''}`),
  { wide: true, and: ['\n累计完成当年投资额（万元）：', invested, amount] },
]

/**
 * Without `change`, the list offers no creating and the form has no edit variant. The list asks
 * for type "0403", while the form's initial `wrType` is "040303". Only `rows` of `oneDay` is
 * replaced, so the details format `wrDate` as a month. The `!` marks below rely on `officeReport`
 * setting a list, details and a form.
 */
const base = officeReport({
  code: 'WorkReportMonthly_VSMK',
  name: '工程月报',
  type: '040303',
  listed: '0403',
  period: { ...oneDay, rows: [['时间', 'wrDate', month]] },
  content: '月报内容',
})

/** A month's report with a line for each project, which the server fills in. */
export const WorkReportMonthly_VSMK = family({
  ...base,
  list: {
    ...base.list!,
    lines: [
      ['日期：', 'wrDate', cut(10)],
      ['创建人：', 'wrCreateUname'],
      ['流程状态：', 'wrState', flowState],
    ],
  },
  details: {
    ...base.details!,
    pieces: [
      ...base.details!.pieces,
      { kind: 'heading', text: '月报详情' },
      {
        kind: 'cards',
        rows: 'oaProReports',
        title: 'pName',
        lines: [
          ['项目名称：', 'pName'],
          ['项目编码：', 'pCode'],
          ['全过程咨管单位：', 'pCompetentDepartmentName'],
          ['截止去年末累计完成投资(万元)：', 'prDoneLastYear', amount],
          ['当年计划完成投资（万元）：', 'prPlannedInvestment', amount],
          ['当前年度计划形象进度：', 'prTImgProgress'],
          quarter('一季度：', 'prProgressQuarterOne', 'prInvQuarterOne'),
          quarter('二季度：', 'prProgressQuarterTwo', 'prInvQuarterTwo'),
          quarter('三季度：', 'prProgressQuarterThree', 'prInvQuarterThree'),
          quarter('四季度：', 'prProgressQuarterFour', 'prInvQuarterFour'),
          ['项目在建情况：', 'prProUnder', text, long],
          ['前期手续办理情况：', 'prProcedures', text, long],
          ['本月末形象进度：', 'prImgProgress', text, long],
          ['本月完成投资(万元)：', 'prCompleteInv', wan('0')],
          ['当年累计完成投资(万元)：', 'prYearInv', wan('0')],
          ['当年投资完成率(%)：', 'prInvRate', amount],
          ['本月末项目累计完成投资(万元)：', 'prMonthInv', wan('0')],
          ['本月末项目累计完成投资率(%)：', 'prMonthInvRate', amount],
          ['项目进度评估是否滞后：', 'prWhetherLag', oneIsYes],
          ['项目进度评估滞后原因：', 'prReasonLag', text, long],
          ['问题解决与建议：', 'prSuggest', text, long],
        ],
      },
    ],
  },
  form: { ...base.form!, submit: { ...base.form!.submit, handler: { uName: '' } } },
})
