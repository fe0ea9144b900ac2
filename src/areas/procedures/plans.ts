import { defineAsyncComponent } from 'vue'
import { dateTime, day, family, projectType, tagged } from '@/records'
import { getProCpDtlTreeByCpId, getProCpList, getProjectCpByCpId } from './api'

export const nodeState = tagged({ 0: '未完成', 7: '已完成' })

export const ProjectProcedure = family({
  directory: 'pageD/ConstructionProcedureManage/ProjectProcedure',
  name: '项目配置',
  key: 'cpId',
  list: {
    load: getProCpList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['项目编码：', 'pCode'],
      ['项目类型：', 'pType', projectType],
      ['创建人：', 'cpCreateUname'],
      ['创建时间：', 'cpCreateTime', dateTime],
    ],
  },
})

export const PlanNodes = family({
  directory: ProjectProcedure.directory,
  name: '计划列表',
  key: 'cpdId',
  list: {
    file: 'ProjectProcedureDetails',
    titleEnd: '详情',
    load: getProCpDtlTreeByCpId,
    filter: (query) => ({ cpId: query.entityID }),
    paging: 'none',
    title: 'cpdName',
    lines: [
      ['程序编码：', 'cpdCode'],
      ['办理天数：', 'cpdDays'],
      ['前置任务：', 'cpdProName'],
      ['行政部门：', 'cpdAdministration'],
      ['官网链接：', 'cpdAdministrationUrl'],
      ['计划开始时间：', 'cpdPlanStartTime', day],
      ['计划结束时间：', 'cpdPlanEndTime', day],
      ['责任人：', 'cpdPersonName'],
      ['说明：', 'cpdRemark'],
      ['状态：', 'cpdState', nodeState],
    ],
    below: { screen: 'nextProjectProcedure', children: 'childNodes' },
  },
})

export const ProjectProcedureFlow = family({
  directory: 'pageD/ConstructionProcedureManage/ProjectProcedureFlow',
  name: '项目配置',
  key: 'cpId',
  list: { ...ProjectProcedure.list!, filter: { rGrade: '' }, state: 'state' },
  details: {
    load: getProjectCpByCpId,
    pieces: [
      ['项目名称', 'pName'],
      ['项目模板', 'cpltName'],
      ['项目编码', 'pCode'],
      { kind: 'heading', text: '建设程序' },
      { kind: 'component', component: defineAsyncComponent(() => import('./tree/PlanTree.vue')) },
    ],
    task: {
      taskname: '项目配置',
      templatecode: 'ProjectProcedureFlow',
      projectid: ({ pId, pid }) => pId || pid,
      solutionid: null,
    },
  },
})
