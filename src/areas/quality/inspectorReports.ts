import { workReport } from '@/areas/reports/shared'
import { day, input, tenthYearAhead, type Cell, type Field, type Row } from '@/records'

interface Period {
  /** Serves as the directory's last part, the template code and the task code. */
  code: string
  type: string
  noun: string
  card: Cell[]
  rows: Cell[]
  /** The content's label in the details, if it differs from the form's. */
  content?: string
  /** The form's fields between the reporter and the content. */
  fields: Field[]
  initial?: Row
  reporterMarked?: boolean
  attachments?: string
}

const title = input.text('标题', 'wrTitle', { required: '标题不能为空', placeholder: '请输入标题' })
const years = Array.from({ length: tenthYearAhead - 2010 }, (_, index) => String(2011 + index))
const year = input.choice('年度', 'wrYear', years, {
  required: '年度不能为空',
  placeholder: '请选择年度',
  typable: true,
})

const inYear = ({ wrYear }: Row) => `${wrYear ?? ''}年`
const inQuarter = (ordinal: string) => (row: Row) => `${inYear(row)}${ordinal}${row.wrQuarter ?? ''}季度`

const periods: Period[] = [
  {
    code: 'TpiWorkReportDaily',
    type: '0301',
    noun: '日报',
    card: [['日期：', 'wrDate', day]],
    rows: [['时间', 'wrDate', day]],
    fields: [title, input.day('时间', 'wrDate', { required: '时间不能为空', placeholder: '请选择时间' })],
    reporterMarked: true,
  },
  {
    code: 'TpiWorkReportWeekly',
    type: '0302',
    noun: '周报',
    card: [
      ['开始时间：', 'wrStartTime', day],
      ['结束时间：', 'wrEndTime', day],
    ],
    rows: [
      ['开始时间', 'wrStartTime', day],
      ['结束时间', 'wrEndTime', day],
    ],
    content: '内容',
    fields: [
      title,
      input.day('开始时间', 'wrStartTime', { required: '开始时间不能为空', placeholder: '请选择开始时间' }),
      input.day('结束时间', 'wrEndTime', { required: '结束时间不能为空', placeholder: '请选择结束时间' }),
    ],
  },
  {
    code: 'TpiWorkReportMonthly',
    type: '0303',
    noun: '月报',
    card: [['日期：', 'wrCreateTime', day]],
    rows: [['时间', 'wrCreateTime', day]],
    fields: [title, input.day('日期', 'wrDate', { required: '日期不能为空' })],
  },
  {
    code: 'TpiWorkReportQuarterly',
    type: '0304',
    noun: '季报',
    card: [['日期：', inQuarter('')]],
    rows: [['季度', inQuarter('第')]],
    content: '季度内容',
    fields: [
      year,
      input.choice('季度', 'wrQuarter', ['1', '2', '3', '4'], {
        required: '季度不能为空',
        placeholder: '请选择季度',
        typable: true,
      }),
      title,
    ],
    initial: { wrStartTime: '', wrEndTime: '' },
  },
  {
    code: 'TpiWorkReportAnnual',
    type: '0305',
    noun: '年报',
    card: [['日期：', inYear]],
    rows: [['年度', inYear]],
    fields: [year, title],
    attachments: '附件上传',
  },
]

/** The periodic reports of third-party inspectors. They are plain text and belong to no project. */
export const inspectorReports = periods.map(({ code, type, noun, ...period }) =>
  workReport({
    directory: `pageB/QS/${code}`,
    name: `第三方巡查${noun}`,
    code,
    type,
    list: {
      filter: { queryMain: true, wrTitle: '' },
      paging: 'first',
      search: 'wrTitle',
      placeholder: '搜索标题',
      title: 'wrTitle',
      lines: [...period.card, ['创建人：', 'wrCreateUname']],
      state: 'wrState',
      canCreate: true,
    },
    details: {
      pieces: [
        ['填报人', 'wrCreateUname'],
        ...period.rows,
        ['标题', 'wrTitle'],
        [period.content ?? `${noun}内容`, 'wrContent'],
      ],
    },
    form: {
      submit: { projectid: 'ALL' },
      initial: { pName: '', conName: '', ...period.initial },
      fields: [
        input.readonly('填报人', 'wrCreateUname', { mark: period.reporterMarked }),
        ...period.fields,
        input.area(`${noun}内容`, 'wrContent', { placeholder: `请输入${noun}内容` }),
        input.attachments(period.attachments),
      ],
    },
  }),
)
