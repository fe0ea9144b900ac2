import { screensOfArea } from '@/records'
import { GanttPlan } from './GanttPlan'
import { GanttPlanTemplate } from './GanttPlanTemplate'
import { GanttTasksProcess, OwnTaskReports, TaskReports } from './GanttTasksProcess'
import { PlanBoardProject } from './PlanBoardProject'
import { PlanFeedback } from './PlanFeedback'
import { PlanWarn, WarnedTask } from './PlanWarn'

export const families = [
  GanttPlan,
  GanttPlanTemplate,
  PlanFeedback,
  TaskReports,
  OwnTaskReports,
  GanttTasksProcess,
  PlanWarn,
  WarnedTask,
  PlanBoardProject,
]

const milestonesPicker = () => import('./MilestonesPicker.vue')
const overviewPicker = () => import('./OverviewPicker.vue')

export const screens = screensOfArea(families, {
  'pageE/Plan/PlanBoard/index': () => import('./PlanBoard.vue'),
  'pageE/Plan/PlanBoard/PlanBoardDetails': () => import('./Milestones.vue'),
  'pageE/Plan/PlanBoard/xiangmu': milestonesPicker,
  'pageE/Plan/PlanBoard/nextxiangmu': { load: milestonesPicker, props: { below: true } },
  'pageE/Plan/PlanBoardProject/index': overviewPicker,
  'pageE/Plan/PlanBoardProject/nextpage': { load: overviewPicker, props: { below: true } },
})
