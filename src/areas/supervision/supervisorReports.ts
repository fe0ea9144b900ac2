import { contractReport, highAndLow, temperatures, week, type ContractReport } from '@/areas/reports/shared'
import { cut, dictionary, input, momentIn, month } from '@/records'
import { contract, outsideProject, title } from './fields'

const supervisorReport = (report: ContractReport) =>
  contractReport(
    { ...report, form: { heading: `新建${report.name}`, ...report.form } },
    {
      directory: 'pageA/Supervision',
      contract: contract('contact', { conCode: 'conCode', conMoneyTotal: 'conMoneyTotal' }),
      task: { projectid: 'pId', solutionid: null },
      submit: outsideProject,
    },
  )

export const SupWorkReportDaily = supervisorReport({
  code: 'SupWorkReportDaily',
  name: '监理日报',
  type: '0101',
  lines: [['日期：', 'wrCreateTime', cut(10)]],
  pieces: [
    ['日期', 'wrDate', cut(10)],
    ['标题', 'wrTitle'],
    ['天气', 'wrWeather', dictionary('Tarvex_TQ')],
    ['最高/最低温(℃)', highAndLow()],
    ['监理工作情况', 'wrContent'],
    ['施工内容及进度', 'wrContentConstruct'],
    ['其他', 'wrContentOther'],
    ['施工单位', 'wrContractorName'],
  ],
  fields: [
    input.day('日期', 'wrDate', { required: '日期不能为空' }),
    title('wrTitle'),
    input.dictionary('天气', 'wrWeather', 'Tarvex_TQ', { placeholder: '请选择天气' }),
    temperatures,
    input.area('监理工作情况：', 'wrContent', { placeholder: '请输入监理工作情况' }),
    input.area('施工内容及进度：', 'wrContentConstruct', { placeholder: '请输入施工内容及进度' }),
    input.area('其他', 'wrContentOther', { placeholder: '请输入其他' }),
    input.company(
      '施工单位',
      { wrContractorName: 'cName', wrContractorId: 'cId' },
      { placeholder: '请选择施工单位', button: '请选择' },
    ),
  ],
  form: { initial: { wrContractorName: '', wrContractorId: '' } },
})

export const SupWorkReportWeekly = supervisorReport({
  code: 'SupWorkReportWeekly',
  name: '监理周报',
  type: '0102',
  lines: week.lines,
  pieces: [...week.pieces, ['标题', 'wrTitle'], ['周报内容', 'wrContent']],
  fields: [
    input.day('开始时间', 'wrStartTime', { required: '开始时间不能为空', placeholder: '请选择开始时间' }),
    input.day('结束时间', 'wrEndTime', { required: '结束时间不能为空', placeholder: '请选择结束时间' }),
    title('wrTitle'),
    input.area('周报内容', 'wrContent', { placeholder: '请输入周报内容' }),
  ],
  form: { initial: { wrDate: '' } },
})

export const SupWorkReportMonthly = supervisorReport({
  code: 'SupWorkReportMonthly',
  name: '监理月报',
  type: '0103',
  lines: [['日期：', 'wrDate', month]],
  pieces: [
    ['时间', 'wrDate', month],
    ['标题', 'wrTitle'],
    ['月报内容', 'wrContent'],
  ],
  fields: [
    input.month('日期', 'wrDate', { required: '日期不能为空', stored: momentIn }),
    title('wrTitle'),
    input.area('月报内容', 'wrContent', { placeholder: '请输入月报内容' }),
  ],
  picker: { filter: { pName: '' } },
  form: { drafts: 'by-template' },
})
