import {
  dateTime,
  day,
  dictionary,
  family,
  input,
  momentOn,
  type Cell,
  type Family,
  type Field,
  type Format,
  type FormDefinition,
  type ListDefinition,
  type Piece,
} from '@/records'
import { createOrUpdateCompletionAcceptance, getCompletionAcceptanceById, getCompletionAcceptanceList } from './api'

export const typeName = dictionary('Tarvex_YSLX')

export const acceptanceList = (date: Format): ListDefinition => ({
  load: getCompletionAcceptanceList,
  search: 'pName',
  title: 'pName',
  lines: [
    ['合同名称：', 'conName'],
    ['施工单位：', 'caContractorName'],
    ['验收类型：', 'caType', typeName],
    ['申请验收日期：', 'caDate', date],
    ['创建时间：', 'caCreateTime', dateTime],
    ['创建人：', 'caCreateUname'],
  ],
  state: 'caState',
  canCreate: true,
})

/** The details of an application that names contractor and supervisor. `between` adds lines after the date. */
export const applicationLines = (date: Format, between: Cell[] = []): Cell[] => [
  ['项目名称', 'pName'],
  ['合同名称', 'conName'],
  ['施工单位', 'caContractorName'],
  ['监理单位', 'caSupervisorName'],
  ['验收类型', 'caType', typeName],
  ['申请验收日期', 'caDate', date],
  ...between,
  ['申请验收内容', 'caContent'],
  ['施工人员', 'caBuilder'],
  ['验收人员', 'caStaffs'],
]

export const project = input.project({ required: '项目不能为空！' })
export const contract = input.contract(
  '合同名称',
  { conId: 'conId', conName: 'conName' },
  { required: '合同不能为空！' },
)

/**
 * The contractor and supervisor fields. With `named`, the placeholder reads "请选择施工单位" and the button "请选择".
 */
export function units({ named }: { named: boolean }): Field[] {
  const unit = (label: string, taken: Record<string, string>) =>
    input.company(label, taken, {
      required: `${label}不能为空！`,
      ...(named && { placeholder: `请选择${label}`, button: '请选择' }),
    })
  return [
    unit('施工单位', { caContractorName: 'cName', caContractorId: 'cId' }),
    unit('监理单位', { caSupervisorName: 'cName', caSupervisorId: 'cId' }),
  ]
}

export const fixedType = input.readonly('验收类型', 'caType', { format: typeName })

type Day = { stored?: (day: string) => string; reads?: (stored: string) => string }

export const dateAndContent = (date?: Day) => [
  input.day('申请验收日期：', 'caDate', { required: '申请验收日期不能为空！', mark: false, ...date }),
  input.area('申请验收内容：', 'caContent', {
    required: '申请验收内容不能为空！',
    mark: false,
    placeholder: '请输入申请验收内容',
  }),
]

export const people = [
  input.text('施工人员', 'caBuilder', { required: '施工人员不能为空！', placeholder: '请输入施工人员' }),
  input.text('验收人员', 'caStaffs', { required: '验收人员不能为空！', placeholder: '请输入验收人员' }),
]

/** The form fields of stages 01 and 03. Both store the date with a time of day. */
export const applicationFields = ({ named, reads }: { named: boolean } & Pick<Day, 'reads'>) => [
  project,
  contract,
  ...units({ named }),
  fixedType,
  ...dateAndContent({ stored: momentOn, reads }),
  ...people,
  input.upload(),
]

interface Stage {
  /** Serves as the directory's last part, the template code and the task code. */
  code: string
  name: string
  caType: string
  pieces: Piece[]
  config?: string[]
  form: Omit<FormDefinition, 'save'>
}

/** All acceptances are one kind of record on the server. A stage lists and creates those of one `caType`. */
export const acceptanceStage = ({ code, name, caType, pieces, config, form }: Stage): Family =>
  family({
    directory: `pageF/Construction/ConAcceptanceItems/${code}`,
    name,
    code,
    key: 'caId',
    list: { ...acceptanceList(day), filter: { caType } },
    details: {
      file: 'detail',
      load: getCompletionAcceptanceById,
      pieces,
      config,
      task: {
        taskname: (_, { query }) => query.taskname ?? name,
        templatecode: code,
        projectid: 'pId',
        solutionid: null,
      },
    },
    form: { save: createOrUpdateCompletionAcceptance, ...form, initial: { caType, ...form.initial } },
  })
