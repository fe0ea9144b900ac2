/*
 * Describes the 地质勘察 records as a list and a details view with its approval task. It has no `form`
 * and no `canCreate`, so it only displays what the two loaders return. `dgStart` and `dgEnd` go
 * through `dateTime` in the list but `cut(10)` in the details, so a change of date format has to
 * be made in both tables.
 */
import { cut, dateTime, family } from '@/records'
import { getDesignGeologyById, getDesignGeologyList } from './api'

export const DesignGeology = family({
  directory: 'pageF/Design/DesignGeology',
  name: '地质勘察',
  key: 'dgId',
  list: {
    load: getDesignGeologyList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同编号：', 'conCode'],
      ['标段名称：', 'secName'],
      ['勘察单位：', 'conPartyBAbbName'],
      ['项目负责人：', 'conPartyBAgent'],
      ['勘察内容：', 'dgSurveyContent'],
      ['开始时间：', 'dgStart', dateTime],
      ['结束时间：', 'dgEnd', dateTime],
      ['创建时间：', 'dgCreateTime', dateTime],
      ['创建人：', 'dgCreateUname'],
    ],
    state: 'state',
  },
  details: {
    load: getDesignGeologyById,
    pieces: [
      ['项目名称', 'pName'],
      ['合同编号', 'conCode'],
      ['标段名称', 'secName'],
      ['勘察单位', 'conPartyBAbbName'],
      ['项目负责人', 'conPartyBAgent'],
      ['勘察内容', 'dgSurveyContent'],
      ['开始时间', 'dgStart', cut(10)],
      ['结束时间', 'dgEnd', cut(10)],
      ['创建人', 'dgCreateUname'],
      ['创建时间', 'dgCreateTime', dateTime],
    ],
    task: { taskname: '地质勘察', templatecode: 'DesignGeology', projectid: 'pId' },
  },
})
