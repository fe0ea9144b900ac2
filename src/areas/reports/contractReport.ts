import { defineAsyncComponent } from 'vue'
import {
  cut,
  input,
  kept,
  suffix,
  withColons,
  type Cell,
  type Env,
  type Family,
  type Field,
  type FormDefinition,
  type Piece,
  type Row,
  type SubmitDefinition,
  type TaskDefinition,
} from '@/records'
import type { ProjectPickerOptions } from '@/workflow/pickers/projectRequest'
import { workReport } from './workReport'

export interface ContractReport {
  /** Serves as the directory's last part, the template code and the task code. */
  code: string
  name: string
  type: string
  /** What follows the common lines: `lines` on the card, `pieces` in the details and `fields` on the form. */
  lines: Cell[]
  pieces: Piece[]
  fields: Field[]
  picker?: ProjectPickerOptions
  form?: Pick<FormDefinition, 'heading' | 'initial' | 'drafts'>
}

/** The options shared by all reports of one party, the contractor or the supervisor. */
interface Party {
  /** The parent directory of the party's reports. */
  directory: string
  filter?: Row
  contract: Field
  task: Partial<TaskDefinition>
  submit: SubmitDefinition
}

/** A contractor's or supervisor's report on the work under one contract. */
export const contractReport = (
  { lines, pieces, fields, picker, form, ...kind }: ContractReport,
  party: Party,
): Family =>
  workReport({
    ...kind,
    directory: `${party.directory}/${kind.code}`,
    list: {
      filter: party.filter,
      search: 'pName',
      title: 'pName',
      lines: [['合同名称：', 'conName'], ['标题：', 'wrTitle'], ...lines, ['创建人：', 'wrCreateUname']],
      state: 'wrState',
      canCreate: true,
    },
    details: {
      pieces: [['项目名称', 'pName'], ['合同名称', 'conName'], ['填报人', 'wrCreateUname'], ...pieces],
      task: party.task,
    },
    form: {
      ...form,
      fields: [
        input.project({ required: '项目不能为空！', picker }),
        party.contract,
        input.readonly('填报人', 'wrCreateUname'),
        ...fields,
        input.attachments(),
      ],
      submit: party.submit,
    },
  })

const days: Cell[] = [
  ['开始时间', 'wrStartTime', cut(10)],
  ['结束时间', 'wrEndTime', cut(10)],
]
export const week = { lines: withColons(days), pieces: days }

export const temperatures = input.component(
  defineAsyncComponent(() => import('./TemperaturesField.vue')),
  { initial: { wrTemperatureHigh: '', wrTemperatureLow: '' } },
)

/** The day's temperatures, as in "5℃/0℃", or '' if none was entered. */
export const highAndLow =
  (unit = '') =>
  (report: Row, env: Env) => {
    const { wrTemperatureHigh, wrTemperatureLow } = report
    const degrees = [wrTemperatureHigh, wrTemperatureLow].map((value) => suffix(unit, kept)(value, report, env))
    return degrees.some(Boolean) ? degrees.join('/') : ''
  }
