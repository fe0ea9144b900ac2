import { dateTime, family, input } from '@/records'
import { createOrUpdateConSupPlan, getConSupPlanById, getConSupPlanList } from './api'
import { contract, outsideProject, project, title } from './fields'

export const SupPlan = family({
  directory: 'pageA/Supervision/SupPlan',
  name: '监理规划及细则',
  code: 'SupPlan',
  key: 'spId',
  list: {
    load: getConSupPlanList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['标题：', 'spTitle'],
      ['创建时间：', 'spCreateTime', dateTime],
      ['创建人：', 'spCreateUname'],
    ],
    state: 'spState',
    canCreate: true,
  },
  details: {
    load: getConSupPlanById,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['标题', 'spTitle'],
      { kind: 'files', label: '监理规划', relation: 'spFile' },
      { kind: 'files', label: '监理细则', relation: 'spImplementFile' },
    ],
    task: { taskname: '监理规划及细则', templatecode: 'SupPlan', projectid: 'pId', solutionid: null },
  },
  form: {
    save: createOrUpdateConSupPlan,
    heading: '新建监理规划及细则',
    initial: { spState: 0 },
    fields: [
      project,
      contract(),
      title('spTitle'),
      input.attachments('监理规划：', { relation: 'spFile', ids: 'spFileIds' }),
      input.attachments('监理细则：', { relation: 'spImplementFile', ids: 'spImplementFileIds' }),
      input.attachments(),
    ],
    submit: outsideProject,
  },
})
