import {
  family,
  type DetailsDefinition,
  type Family,
  type FormDefinition,
  type ListDefinition,
  type Row,
  type TaskDefinition,
} from '@/records'
import { createOrUpdateOaWorkReport } from '@/server/api/records'
import { getOaWorkReportById, getOaWorkReportList } from './api'

interface WorkReport extends Omit<Family, 'key' | 'code' | 'list' | 'details' | 'form'> {
  /** Template code and task code. */
  code: string
  /** The kind that the form writes, and the list asks for unless its filter names another. */
  type: string
  list?: Omit<ListDefinition, 'load' | 'filter'> & { filter?: Row }
  details: Omit<DetailsDefinition, 'load' | 'task'> & { task?: Partial<TaskDefinition> }
  form?: Omit<FormDefinition, 'save' | 'edit'> & { edit?: Omit<NonNullable<FormDefinition['edit']>, 'load'> }
}

/**
 * Every periodic report is one kind of record, told apart by its type. What a definition leaves out is that of
 * a report which belongs to no project.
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
