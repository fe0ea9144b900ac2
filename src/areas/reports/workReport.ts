import {
  family,
  type DetailsDefinition,
  type Family,
  type FormDefinition,
  type ListDefinition,
  type Row,
  type TaskDefinition,
} from '@/records'
import { createOrUpdateOaWorkReport, getOaWorkReportById, getOaWorkReportList } from './api'

interface WorkReport extends Omit<Family, 'key' | 'code' | 'list' | 'details' | 'form'> {
  /** Template code and task code. */
  code: string
  /** The `wrType` that the form saves. The list asks for it too, unless its filter names another. */
  type: string
  list?: Omit<ListDefinition, 'load' | 'filter'> & { filter?: Row }
  details: Omit<DetailsDefinition, 'load' | 'task'> & { task?: Partial<TaskDefinition> }
  form?: Omit<FormDefinition, 'save' | 'edit'> & { edit?: Omit<NonNullable<FormDefinition['edit']>, 'load'> }
}

/**
 * Builds the family of a daily, weekly or monthly report. On the server all are one kind of record, told apart by
 * `wrType`. The defaults suit a report that belongs to no project.
 */
export const workReport = ({ type, list, details, form, ...rest }: WorkReport): Family =>
  family({
    ...rest,
    key: 'wrId',
    list: list && { load: getOaWorkReportList, ...list, filter: { wrType: type, ...list.filter } },
    details: {
      load: getOaWorkReportById,
      ...details,
      task: { taskname: rest.name, templatecode: rest.code, projectid: 'ALL', ...details.task },
    },
    form: form && {
      save: createOrUpdateOaWorkReport,
      submit: { projectid: 'ALL', flowid: true },
      ...form,
      initial: { wrState: 0, wrType: type, ...form.initial },
      edit: form.edit && { load: getOaWorkReportById, ...form.edit },
    },
  })
