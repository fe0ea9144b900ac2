import dayjs from 'dayjs'
import type { Row } from '../../../src/records'
import { page, type Answers, type Call } from '../../answers'
import type { Samples, Saved, Store, World } from '../../area'
import { select } from '../../records/select'
import { keepDocument } from '../../server/files'
import { departments } from '../../server/people'
import { durationOf, plans, reports } from './plans'

const planService = '/pm/plan/v1/ganttPlan/'
const reportService = '/pm/plan/v1/ganttTasksProcess/'

export const stores: Store[] = [
  { service: planService, key: 'planId', rows: plans },
  { service: reportService, key: 'gtpId', rows: reports },
]

const templates = [
  ['住宅项目总控计划模板', '0101', '01'],
  ['学校项目总控计划模板', '0102', '01'],
  ['医院项目年度计划模板', '0103', '02'],
  ['市政道路月度计划模板', '0201', '03'],
  ['桥梁加固专项计划模板', '0202', '04'],
  ['管网改造年度计划模板', '0203', '02'],
]

export const samples: Samples = {
  'pageE/Plan/GanttPlanTemplate': {
    rows: templates.map(([ptName, ptPType, ptPlanType], index) => ({
      ptName,
      ptPType,
      ptPlanType,
      ptState: index === 4 ? 0 : 1,
      ptFile: `plan-template-${index}`,
    })),
    words: { ptEditTime: ({ created }) => created, ptEditUname: ({ user }) => user.uName },
  },
}

export function prepare({ records }: World) {
  for (const { ptFile, ptName } of records.rows('pageE/Plan/GanttPlanTemplate')) keepDocument(ptFile, `${ptName}.pdf`)
}

const allTasks = (tasks: Row[] = []): Row[] => tasks.flatMap((task) => [task, ...allTasks(task.childNodes)])

export const saved: Saved = {
  [`${planService}createOrUpdateGanttPlan`](plan) {
    plan.dName = departments.find(({ id }) => id === plan.planDId)?.name ?? ''
    for (const task of plan.ganttTasks)
      Object.assign(task, { taskDuration: durationOf(task), taskProgress: 0, taskFinishTime: null, childNodes: [] })
  },

  /** A task's progress is the sum of its reports. */
  [`${reportService}createOrUpdateGanttTasksProcess`](report, { records }) {
    const isReported = ({ taskId }: Row) => taskId === report.taskId
    const plan = records.rows(planService).find(({ ganttTasks }) => allTasks(ganttTasks).some(isReported))
    if (!plan) return
    const task = allTasks(plan.ganttTasks).find(isReported)!
    Object.assign(report, { planId: plan.planId, pId: plan.pId, pName: plan.pName, taskText: task.taskText })
    const rates = records.rows(reportService).filter(isReported)
    const sum = rates.reduce((sum, { gtpRate }) => sum + Number(gtpRate), 0)
    task.taskProgress = Math.min(100, Number(sum.toFixed(2)))
    if (task.taskProgress === 100) task.taskFinishTime ??= `${report.gtpDate} ${dayjs().format('HH:mm:ss')}`
  },

  /** The file uploaded with a template becomes its `ptFile`. */
  '/pm/plan/v1/ganttPlanTemplate/createOrUpdateGanttPlanTemplate'(template) {
    template.ptFile = template.fileRelationId || template.ptFile
  },
}

type Standing = 'ahead' | 'near' | 'overdue' | 'onTime' | 'late' | 'suspended'

const daysLeft = ({ taskEndDate }: Row, from: dayjs.ConfigType = new Date()) =>
  dayjs(taskEndDate).startOf('day').diff(dayjs(from).startOf('day'), 'day')

function standingOf(task: Row): Standing {
  if (task.taskFinishTime) return daysLeft(task, task.taskFinishTime) < 0 ? 'late' : 'onTime'
  if (task.suspended) return 'suspended'
  if (daysLeft(task) < 0) return 'overdue'
  return daysLeft(task) <= 30 ? 'near' : 'ahead'
}

/** The plans that boards and warnings count: only the approved ones. */
const watched = ({ records }: Call, { pId, pName }: Row = {}) =>
  select(records.rows(planService), { planState: 7, pId, pName }, true)

const tasksOf = (plans: Row[]): Row[] =>
  plans.flatMap(({ planId, planName, pId, pName, conName, dName, ganttTasks }) =>
    allTasks(ganttTasks).map(({ childNodes: _, ...task }) => ({
      ...task,
      planId,
      planName,
      pId,
      pName,
      conName,
      dName,
    })),
  )

/** Counts tasks by their standing. `names` maps the fields of an answer to standings: `{ fastOverdue: 'near' }`. */
function counts(plans: Row[], names: Record<string, Standing>) {
  const standings = tasksOf(plans).map(standingOf)
  const count = (wanted: Standing) => standings.filter((standing) => standing === wanted).length
  return Object.fromEntries(Object.entries(names).map(([name, standing]) => [name, count(standing)]))
}

const behind = { fastOverdue: 'near', overdue: 'overdue', overdueCompleted: 'late' } as const
const byQueryType: Record<string, Standing[]> = { 1: ['near'], 2: ['overdue'] }

export default {
  'POST /pm/plan/v1/ganttTasksProcess/getGanttTasksProcessList': (request, { records }) =>
    select(records.rows(reportService), request, true),

  'GET /pm/plan/v1/ganttPlan/getGanttPlanAndTaskBypId': (request, call) => watched(call, request),

  'GET /pm/plan/v1/ganttTasks/GanttPlanStatisticsByOverdue': (_, call) =>
    counts(watched(call), { ...behind, healths: 'ahead', accomplishSchedule: 'onTime', invalid: 'suspended' }),

  'GET /pm/plan/v1/ganttPlan/statisticsPlanTotalBypId': (request, call) => ({
    total: tasksOf(watched(call, request)).length,
    ...counts(watched(call, request), {
      ...behind,
      accomplishSchedule: 'ahead',
      healths: 'onTime',
      suspend: 'suspended',
    }),
  }),

  'GET /pm/plan/v1/ganttPlan/statisticsProjectPlan'(_, call) {
    const ids = [...new Set(watched(call).map(({ pId }) => Number(pId)))]
    const stages = [1, 2, 3, 4, 5].map((stage) => [
      `0${stage}`,
      ids.filter((id) => Math.min(5, 1 + (id % 7)) === stage).length,
    ])
    return { all: ids.length, ...Object.fromEntries(stages) }
  },

  'POST /pm/plan/v1/ganttPlan/statisticsProJectPlanRanking'(request, call) {
    const rows: Row[] = watched(call).map((plan) => {
      const { pId, pName, planName } = plan
      return { pId, pName, planName, ...counts([plan], { overdueCount: 'overdue', temporaryCount: 'near' }) }
    })
    rows.sort((one, other) => other.overdueCount - one.overdueCount || other.temporaryCount - one.temporaryCount)
    return page(rows, request)
  },

  'POST /pm/plan/v1/ganttTasks/getGanttTasksByOverdue'(request, call) {
    const wanted = byQueryType[request.queryType] ?? ['near', 'overdue']
    const tasks = tasksOf(watched(call, request)).filter((task) => wanted.includes(standingOf(task)))
    return page(tasks, request).map((task) => ({ ...task, alertDays: Math.abs(daysLeft(task)) }))
  },

  'POST /pm/plan/v1/ganttTasks/getGanttTasksByComplete': (request, call) =>
    select(
      tasksOf(watched(call)).filter(({ taskFinishTime }) => taskFinishTime),
      request,
    ),
} satisfies Answers
