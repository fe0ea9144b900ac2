/*
 * Defines the daily, weekly and monthly reports by passing three descriptions through one local
 * helper, which adds the directory, filter, contract field and task settings that they share.
 * Within a description, `pieces` and `fields` meet through the record's field names, so a renamed
 * field has to change in both.
 */
import { contractReport, highAndLow, temperatures, week, type ContractReport } from '@/areas/reports/shared'
import { cut, day, dictionary, input, month, monthStart } from '@/records'
import { contract, title } from './fields'

/** A contractor's periodic report. "去审批" hands over no project id for these. */
const contractorReport = (report: ContractReport) =>
  contractReport(report, {
    directory: 'pageF/Construction',
    filter: { pName: '', conName: '' },
    contract: contract('contact'),
    task: { projectid: undefined },
    submit: { projectid: 'pId' },
  })

/**
 * The weather is picked from `Tarvex_TQ` and read back through the same dictionary, so both sides
 * must keep naming the same one. The form starts with an empty contractor name and id, which have
 * no input in this list.
 */
export const ConWorkReportDaily = contractorReport({
  code: 'ConWorkReportDaily',
  name: '施工日报',
  type: '0201',
  lines: [['日期：', 'wrDate', cut(10)]],
  pieces: [
    ['时间', 'wrCreateTime', cut(10)],
    ['标题', 'wrTitle'],
    ['天气', 'wrWeather', dictionary('Tarvex_TQ')],
    ['风力(m/s)', 'wrWind'],
    ['最高/最低温度', highAndLow('℃')],
    ['施工情况记录', 'wrContent'],
    ['技术、安全、质量工作记录', 'wrContentConstruct'],
  ],
  fields: [
    input.day('日期', 'wrDate', { required: '日期不能为空!' }),
    title('wrTitle'),
    input.dictionary('天气', 'wrWeather', 'Tarvex_TQ', { placeholder: '请选择天气' }),
    input.text('风力(m/s)', 'wrWind'),
    temperatures,
    input.area('施工情况记录：', 'wrContent'),
    input.area('技术、安全、质量工作记录：', 'wrContentConstruct', { placeholder: '技术、安全、质量工作记录' }),
  ],
  form: { initial: { wrContractorName: '', wrContractorId: '' } },
})

/**
 * The period is two separate required dates, and the list and details take their period rows from
 * the shared `week`.
 */
export const ConWorkReportWeekly = contractorReport({
  code: 'ConWorkReportWeekly',
  name: '施工周报',
  type: '0202',
  lines: week.lines,
  pieces: [...week.pieces, ['标题', 'wrTitle'], { kind: 'html', label: '周报内容', value: 'wrContent' }],
  fields: [
    input.day('开始时间', 'wrStartTime', { required: '开始时间不能为空!' }),
    input.day('结束时间', 'wrEndTime', { required: '结束时间不能为空!' }),
    title('wrTitle'),
    input.area('周报内容', 'wrContent', { placeholder: '请输入周报内容' }),
  ],
})

/**
 * The picked month passes through `monthStart` for storing, which lets the list format `wrDate` as
 * a month and the details format it as a day.
 */
export const ConWorkReportMonthly = contractorReport({
  code: 'ConWorkReportMonthly',
  name: '施工月报',
  type: '0203',
  lines: [['日期：', 'wrDate', month]],
  pieces: [['时间', 'wrDate', day], ['标题', 'wrTitle'], { kind: 'html', label: '月报内容', value: 'wrContent' }],
  fields: [
    input.month('日期', 'wrDate', { required: '日期不能为空!', placeholder: '请选择日期', stored: monthStart }),
    title('wrTitle'),
    input.area('月报内容', 'wrContent', { placeholder: '请输入月报内容' }),
  ],
})
