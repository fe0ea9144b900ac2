import type { Screens } from '@/navigation'
import { dateTime, family } from '@/records'
import { getDepartmentTreeList } from '@/server/api/organisation'
import type { TreeRow } from '@/workflow/pickers/tree'
import { getOaKnowledgeBaseFileList, getOaKnowledgeBaseTree, getUserListByMoreCondition } from './api'
import DepartmentPath from './DepartmentPath.vue'

export const Department = family({
  directory: 'pageH/OA/Department',
  name: '部门人员',
  key: 'uId',
  list: {
    file: 'details',
    load: getUserListByMoreCondition,
    filter: ({ entityID = '' }) => ({ uState: 1, dId: entityID }),
    search: 'uName',
    placeholder: '搜索姓名',
    above: DepartmentPath,
    title: 'uName',
    lines: [
      ['部门：', 'dName'],
      ['岗位：', 'pName'],
      ['办公电话：', 'uTel'],
      ['手机号：', 'uMtel'],
      ['邮件地址：', 'uEmail'],
    ],
    opens: 'nothing',
  },
})

/** Three menu functions show the same folders, each under a directory of its own. */
export const knowledge = ['KnowledgeBase', 'KnowledgeBaseFile', 'KnowledgeQuery'].map((router) =>
  family({
    directory: `pageH/OA/Knowledge/${router}`,
    name: '知识库文档',
    key: 'kbfId',
    list: {
      file: 'details',
      load: getOaKnowledgeBaseFileList,
      filter: ({ entityID }) => ({ kbId: entityID }),
      search: 'kbfName',
      placeholder: '搜索文件名称',
      title: 'kbfName',
      lines: [
        ['上传人：', 'kbfCreateUname'],
        ['上传时间：', 'kbfCreateTime', dateTime],
      ],
      opens: 'button',
      button: '查看',
      target: ({ kbfFile }) => ({ path: './File', query: { kbfFile } }),
    },
    files: { File: { relation: 'kbfFile' } },
  }),
)

const load = () => import('./TreeScreen.vue')

const folders = {
  load: getOaKnowledgeBaseTree,
  fields: { id: 'kbId', name: 'kbName', children: 'childNodes' },
  queryOf: ({ kbId }: TreeRow) => ({ entityID: kbId }),
}

const departments = {
  load: getDepartmentTreeList,
  // With the title as the id, a node's `parentId` lists its ancestors' names, which make up its path.
  fields: { id: 'title', name: 'title', children: 'children' },
  queryOf: ({ key, title, parentId }: TreeRow) => ({ entityID: key, path: parentId.join(','), title }),
  whole: { title: '全体', query: { entityID: '', path: '全体', title: '' } },
}

export const trees: Screens = {
  [`${Department.directory}/index`]: { load, props: departments },
  ...Object.fromEntries(knowledge.map(({ directory }) => [`${directory}/index`, { load, props: folders }])),
}
