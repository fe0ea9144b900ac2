/*
 * Describes the 竣工图 records in one `family` call: a list searched by project name, a details view
 * and the approval task that goes with it. Both views read the same `dc…` fields through separate
 * tables. There is no `form` and no `canCreate`, so the description has no way to save a record.
 */
import { cut, dateTime, family, tags } from '@/records'
import { getDesignCompletedById, getDesignCompletedList } from './api'

/**
 * Built once and used by both tables, so `dcCategory` reads the same in the list and in the
 * details.
 */
const specialties = tags('Tarvex_TZZY')

/**
 * The label 项目负责人 appears three times in each table; only the row's key tells whether it belongs
 * to the construction, supervision or design company. Keep each one directly after its company.
 */
export const DesignCompleted = family({
  directory: 'pageF/Design/DesignCompleted',
  name: '竣工图',
  key: 'dcId',
  list: {
    load: getDesignCompletedList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['标段名称：', 'secName'],
      ['专业类别：', 'dcCategory', specialties],
      ['施工单位：', 'dcConstruName'],
      ['项目负责人：', 'dcConstruPm'],
      ['监理单位：', 'dcSuperviName'],
      ['项目负责人：', 'dcSuperviPm'],
      ['设计单位：', 'dcDesignName'],
      ['项目负责人：', 'dcDesignPm'],
      ['编制内容：', 'dcContent'],
      ['编制时间：', 'dcEditTime', dateTime],
      ['编制人：', 'dcEditor'],
      ['创建时间：', 'dcCreateTime', dateTime],
      ['创建人：', 'dcCreateUname'],
    ],
    state: 'state',
  },
  details: {
    load: getDesignCompletedById,
    pieces: [
      ['项目名称', 'pName'],
      ['标段名称', 'secName'],
      ['专业类别', 'dcCategory', specialties],
      ['施工单位', 'dcConstruName'],
      ['项目负责人', 'dcConstruPm'],
      ['监理单位', 'dcSuperviName'],
      ['项目负责人', 'dcSuperviPm'],
      ['设计单位', 'dcDesignName'],
      ['项目负责人', 'dcDesignPm'],
      ['编制内容', 'dcContent'],
      ['编制时间', 'dcEditTime', cut(10)],
      ['编制人', 'dcEditor'],
      ['创建人', 'dcCreateUname'],
      ['创建时间', 'dcCreateTime', dateTime],
    ],
    task: { taskname: '竣工图', templatecode: 'DesignCompleted', projectid: 'pId' },
  },
})
