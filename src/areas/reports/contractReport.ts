import { defineAsyncComponent } from 'vue'
import {
  cut,
  input,
  withColons,
  type Cell,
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
  /** Directory, template and task code. */
  code: string
  name: string
  type: string
  /** What stands behind project, contract and writer: on the card, in the details and on the form. */
  lines: Cell[]
  pieces: Piece[]
  fields: Field[]
  picker?: ProjectPickerOptions
  form?: Pick<FormDefinition, 'heading' | 'initial' | 'drafts'>
}

/** What all reports of one party have in common. */
interface Party {
  /** The directory above those of its reports. */
  directory: string
  filter?: Row
  contract: Field
  task: Partial<TaskDefinition>
  submit: SubmitDefinition
}

/** A report on the work under one contract of a project, as contractor and supervisor write them. */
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

/** Zero degrees is a temperature like any other. */
export const highAndLow =
  (unit = '') =>
  (report: Row) =>
    `${report.wrTemperatureHigh ?? ''}${unit}/${report.wrTemperatureLow ?? ''}${unit}`
