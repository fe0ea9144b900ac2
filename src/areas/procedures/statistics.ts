import { defineAsyncComponent, h } from 'vue'
import { cut, emptyOnNext, family, type ListDefinition, type Place, type Row } from '@/records'
import { getProCpDtlListByStatistics, statisticalProCp, statisticalUserProCp } from './api'
import type { Count } from './CountRow.vue'
import { nodeState } from './plans'

const CountRow = defineAsyncComponent(() => import('./CountRow.vue'))

const counted =
  (by: string, ...counts: Count[]) =>
  ({ row, on }: { row: Row; on: Place }) =>
    h(CountRow, { row, on, by, counts })

export const HandleStatistics = family({
  directory: 'pageD/ConstructionProcedureManage/ProcedureQuery/HandleStatistics',
  name: '业务办理统计',
  key: 'uId',
  list: {
    load: statisticalUserProCp,
    request: emptyOnNext('uName'),
    label: '姓名：',
    title: 'uName',
    lines: [],
    component: counted(
      'uId',
      ['办理项目数', 'userCpCount'],
      ['办理程序数', 'cpDtlCount', 1],
      ['已完成', 'completeCount', 2],
      ['未完成', 'unfinishedCount', 3],
      ['超时程序数', 'overTimeCount', 4],
    ),
    opens: 'nothing',
  },
})

export const ProcedureStatistics = family({
  directory: 'pageD/ConstructionProcedureManage/ProcedureQuery/ProcedureStatistics',
  name: '建设程序统计',
  key: 'cpId',
  list: {
    load: statisticalProCp,
    search: 'pName',
    title: 'pName',
    lines: [['项目编码:', 'pCode']],
    component: counted(
      'cpId',
      ['程序总数', 'cpDtlCount', 1],
      ['已完成', 'completedCount', 2],
      ['未完成', 'unfinishedCount', 3],
      ['超时未完成', 'overTimeCount', 4],
      ['总计天数', 'totalDays'],
    ),
    opens: 'nothing',
  },
})

/** The list of nodes that a press on a count opens. */
const nodes: ListDefinition = {
  file: 'handleDetails',
  load: getProCpDtlListByStatistics,
  title: 'pName',
  lines: [
    ['程序名称：', 'cpdName'],
    ['行政部门：', 'cType'],
    ['计划开始时间：', 'cpdPlanStartTime', cut(10)],
    ['计划完成时间：', 'cpdPlanEndTime', cut(10)],
    ['记录时间：', 'cpdCreateTime', cut(10)],
    ['状态：', 'cpdState', nodeState],
  ],
  opens: 'nothing',
}

export const NodesOfPerson = family({
  directory: HandleStatistics.directory,
  name: '办理详情',
  key: 'cpdId',
  list: {
    ...nodes,
    ownTitle: true,
    filter: ({ type, uId }) => ({ statisticalType: type, queryType: 1, cpdPersonId: uId, cpId: '' }),
  },
})

export const NodesOfPlan = family({
  directory: ProcedureStatistics.directory,
  name: '办理详情',
  key: 'cpdId',
  list: {
    ...nodes,
    titleEnd: '详情',
    filter: ({ type, cpId }) => ({ statisticalType: type, queryType: 2, cpdPersonId: '', cpId }),
  },
})
