/*
 * Defines the office's daily, weekly and monthly reports by handing `officeReport` a code, a type,
 * texts and a period. The periods hold the parts that differ by length of time: card lines, detail
 * rows and form fields. Whether `change` is present decides if a report can be created and its
 * drafts edited.
 */
import { cut, family, input, month, monthStart } from '@/records'
import { week } from './contractReport'
import { officeReport, title, type Period } from './officeReport'

/**
 * Shares its two days with the contract reports through `week`, whose card lines have colons and
 * whose detail rows don't.
 */
const oneWeek: Period = {
  card: week.lines,
  rows: week.pieces,
  fields: [
    input.day('开始时间', 'wrStartTime', { required: '开始时间不能为空', placeholder: '请选择开始时间' }),
    input.day('结束时间', 'wrEndTime', { required: '结束时间不能为空', placeholder: '请选择结束时间' }),
    title,
  ],
}

/**
 * The engineering monthly report also builds on this period and replaces only its `rows`.
 */
export const oneDay: Period = {
  card: [['日期：', 'wrDate', cut(10)]],
  rows: [['时间', 'wrDate', cut(10)]],
  fields: [title, input.day('日期', 'wrDate', { required: '日期不能为空', placeholder: '请选择日期' })],
}

/**
 * Uses the same `wrDate` field as `oneDay`, so the chosen month goes through `monthStart` to be
 * stored.
 */
const wholeMonth: Period = {
  card: [['日期：', 'wrDate', month]],
  rows: [['时间', 'wrDate', month]],
  fields: [
    title,
    input.month('日期', 'wrDate', { required: '日期不能为空', placeholder: '请选择月份', stored: monthStart }),
  ],
}

export const WorkReportDaily = officeReport({
  code: 'WorkReportDaily',
  name: '工作日报',
  type: '0401',
  period: oneDay,
  content: '日报内容',
  change: { colons: true },
})

const QRTZ = officeReport({
  code: 'WorkReportDaily_QRTZ',
  name: '工作日报（北京）',
  type: '040101',
  period: oneDay,
  content: '日报内容',
  heading: '新增工作日报',
  change: { heading: '修改工作日报', colons: true },
})
/**
 * Keeps everything from `QRTZ` except the file of its details screen.
 */
export const WorkReportDaily_QRTZ = family({ ...QRTZ, details: { ...QRTZ.details!, file: 'WorkReportDailyDetails' } })

export const WorkReportWeekly = officeReport({
  code: 'WorkReportWeekly',
  name: '工作周报',
  type: '0402',
  period: oneWeek,
  content: '周报内容',
  change: { heading: '新增工作周报', colons: true },
})

/** This report can't be created on the phone. Its list shows the office's weekly reports (type "0402"). */
export const WorkReportWeekly_VSMK = officeReport({
  code: 'WorkReportWeekly_VSMK',
  name: '工程周报',
  type: '040202',
  listed: '0402',
  period: oneWeek,
  content: '周报内容',
})

/**
 * The empty `change` still counts as set, so this report can be created and its drafts edited. The
 * edit form then gets no heading of its own and keeps its labels without added colons.
 */
export const WorkReportMonthly = officeReport({
  code: 'WorkReportMonthly',
  name: '工作月报',
  type: '0403',
  period: wholeMonth,
  content: '月报内容',
  change: {},
})
