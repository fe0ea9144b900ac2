/*
 * Describes the construction organisation design record: a list searched by project name, a
 * details view with two groups of files, and a form that saves through the area's API. The
 * project, contract and title fields come from the area's shared definitions.
 */
import { dateTime, family, input } from '@/records'
import {
  createOrUpdateConConstructionOrgDesign,
  getConConstructionOrgDesignById,
  getConConstructionOrgDesignList,
} from './api'
import { contract, project, title } from './fields'

/**
 * The design and the construction scheme are separate uploads, each with its own relation.
 * 'codFile' and 'codSchemeFile' must read the same in the details and the form, or uploaded files
 * wouldn't show up.
 */
export const ConOrganizationalDesign = family({
  directory: 'pageF/Construction/ConOrganizationalDesign',
  name: '施工组织设计及方案',
  code: 'ConOrganizationalDesign',
  key: 'codId',
  list: {
    load: getConConstructionOrgDesignList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['标题：', 'codTitle'],
      ['创建时间：', 'codCreateTime', dateTime],
      ['创建人：', 'codCreateUname'],
    ],
    state: 'codState',
    canCreate: true,
  },
  details: {
    load: getConConstructionOrgDesignById,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['标题', 'codTitle'],
      { kind: 'files', label: '施工组织设计', relation: 'codFile' },
      { kind: 'files', label: '施工方案', relation: 'codSchemeFile' },
    ],
    task: { taskname: '施工组织设计及方案', templatecode: 'ConOrganizationalDesign' },
  },
  form: {
    save: createOrUpdateConConstructionOrgDesign,
    fields: [
      project,
      contract(),
      title('codTitle'),
      input.upload('施工组织设计：', { relation: 'codFile', ids: 'codFileIds' }),
      input.upload('施工方案：', { relation: 'codSchemeFile', ids: 'codSchemeFileIds' }),
      input.upload(),
    ],
  },
})
