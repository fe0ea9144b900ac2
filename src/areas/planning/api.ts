import { get, post } from '@/server/request'

export const getGanttPlanList = post('/pm/plan/v1/ganttPlan/getGanttPlanList')
export const getGanttPlanByPlanId = get('/pm/plan/v1/ganttPlan/getGanttPlanByPlanId')
export const createOrUpdateGanttPlan = post<string>('/pm/plan/v1/ganttPlan/createOrUpdateGanttPlan')
export const getGanttPlanAndTaskBypId = get('/pm/plan/v1/ganttPlan/getGanttPlanAndTaskBypId')
export const statisticsPlanTotalBypId = get('/pm/plan/v1/ganttPlan/statisticsPlanTotalBypId')
export const statisticsProjectPlan = get('/pm/plan/v1/ganttPlan/statisticsProjectPlan')
export const statisticsProJectPlanRanking = post('/pm/plan/v1/ganttPlan/statisticsProJectPlanRanking')

export const getGanttTasksByOverdue = post('/pm/plan/v1/ganttTasks/getGanttTasksByOverdue')
export const getGanttTasksByComplete = post('/pm/plan/v1/ganttTasks/getGanttTasksByComplete')
export const GanttPlanStatisticsByOverdue = get('/pm/plan/v1/ganttTasks/GanttPlanStatisticsByOverdue')
export const getGanttTasksProcessList = post('/pm/plan/v1/ganttTasksProcess/getGanttTasksProcessList')
export const createOrUpdateGanttTasksProcess = post<string>(
  '/pm/plan/v1/ganttTasksProcess/createOrUpdateGanttTasksProcess',
)

export const getGanttPlanTemplateList = post('/pm/plan/v1/ganttPlanTemplate/getGanttPlanTemplateList')
export const createOrUpdateGanttPlanTemplate = post<string>(
  '/pm/plan/v1/ganttPlanTemplate/createOrUpdateGanttPlanTemplate',
)
