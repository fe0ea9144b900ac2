/*
 * Describes the filing record that follows a project's completion: a list searched by project
 * name, a details view with its approval task, and a form that saves through the area's API.
 */
import { dateTime, dictionary, family, input } from '@/records'
import { createOrUpdateCompletionFiling, getCompletionFilingById, getCompletionFilingList } from './api'
import { submit } from './fields'

/**
 * `cfType` uses the dictionary 'Tarvex_YSLX' in both the details and the form; with two different
 * ones, a chosen type could be shown under the wrong text. Project and contract must be filled in,
 * while the contractor and the type may stay empty. A new record starts with `cfState` 0.
 */
export const CompletionFiling = family({
  directory: 'pageC/ProjectCompletion/CompletionFiling',
  name: '竣工备案',
  code: 'CompletionFiling',
  key: 'cfId',
  list: {
    load: getCompletionFilingList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['创建时间：', 'cfCreateTime', dateTime],
      ['创建人：', 'cfCreateUname'],
    ],
    state: 'cfState',
    canCreate: true,
  },
  details: {
    load: getCompletionFilingById,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['验收类型', 'cfType', dictionary('Tarvex_YSLX')],
      ['施工单位', 'cfContractorName'],
    ],
    task: { taskname: '竣工备案', templatecode: 'CompletionFiling', projectid: 'pId' },
  },
  form: {
    save: createOrUpdateCompletionFiling,
    heading: '新建竣工备案',
    emptyChoices: true,
    initial: { cfState: 0 },
    fields: [
      input.project({ required: '项目名称不能为空！', picker: { bareBelow: true } }),
      input.contract('合同名称', { conId: 'conId', conName: 'conName' }, { required: '合同名称不能为空！' }),
      input.company('施工单位', { cfContractorId: 'cId', cfContractorName: 'cName' }),
      input.dictionary('验收类型', 'cfType', 'Tarvex_YSLX', { placeholder: '请选择验收类型' }),
      input.upload(),
    ],
    submit,
  },
})
