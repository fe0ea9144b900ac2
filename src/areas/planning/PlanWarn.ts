/*
 * Describes the warning screens for plan tasks that are due soon or overdue. The list holds tasks
 * rather than plans, under counters for both kinds of warning. From a row the link on the plan's
 * name leads to the plan's details, which load by id, and a button on a task there leads to that
 * task with its progress reports.
 */
import { day, family, kept, text, type Row, type Target } from '@/records'
import {
  GanttPlanStatisticsByOverdue,
  getGanttPlanByPlanId,
  getGanttTasksByOverdue,
  getGanttTasksProcessList,
} from './api'
import { warningOf } from './progress'
import { planHead, reportLines, tasks } from './values'

const directory = 'pageE/Plan/PlanWarn'

/**
 * The row is a task, but the link needs its plan, so `planId` and not `taskId` becomes the
 * `entityID` that the details load by.
 */
const toPlan: Target = ({ planId }, { title }) => ({
  path: './PlanWarnDetails',
  query: { entityID: planId, name: title },
})
const warning = (task: Row) => warningOf(task)

/**
 * Several rows can carry the same `planId`, one for each warned task of a plan. Tapping a row
 * opens nothing; only the plan's name is a link.
 */
export const PlanWarn = family({
  directory,
  name: '进度计划预警',
  key: 'planId',
  list: {
    load: getGanttTasksByOverdue,
    search: 'pName',
    counters: {
      load: GanttPlanStatisticsByOverdue,
      tiles: [
        ['红色预警（逾期）', 'overdue', 'refused'],
        ['黄色预警（临期）', 'fastOverdue', 'sent-back'],
      ],
    },
    title: 'pName',
    lines: [
      ['所属计划：', 'planName', text, { link: toPlan }],
      ['任务名称：', 'taskText'],
      ['所属部门：', 'dName'],
      ['合同名称：', 'conName'],
      ['优先级：', 'taskPriority'],
      ['任务开始时间：', 'taskStartDate', day],
      ['任务结束时间：', 'taskEndDate', day],
      ['状态：', warning, text, { badge: true }],
      ['预警天数：', 'alertDays'],
      ['责任人：', 'taskUname'],
    ],
    opens: 'nothing',
  },
  details: {
    load: getGanttPlanByPlanId,
    pieces: [
      ...planHead,
      {
        ...tasks,
        lines: [
          ['计划开始时间：', 'taskStartDate', day],
          ['计划结束时间：', 'taskEndDate', day],
          ['优先级：', 'taskPriority'],
          ['要求成果：', 'taskDoc'],
          ['工期（天）：', 'taskDuration'],
          ['完成进度（%）：', 'taskProgress'],
          ['责任人：', 'taskUname'],
        ],
        opens: 'button',
        // The whole task is handed over, since `WarnedTask` has no loader and reads its fields
        // from `str`.
        target: (task) => ({ path: './finishDetails', query: { str: task } }),
        below: { screen: 'nextplanwarn', children: 'childNodes', as: 'list' },
      },
    ],
  },
})

/** A task of a plan with warnings, and the first page of its progress reports. */
export const WarnedTask = family({
  directory,
  name: '计划完成情况',
  key: 'taskId',
  details: {
    file: 'finishDetails',
    handed: 'str',
    pieces: [
      {
        kind: 'section',
        title: '节点信息',
        pieces: [
          ['节点名称', 'taskText'],
          ['责任人', 'taskUname'],
          ['计划开始时间', 'taskStartDate', day],
          ['计划完成时间', 'taskEndDate', day],
          ['优先级', 'taskPriority'],
          ['工期', 'taskDuration'],
          ['要求成果', 'taskDoc'],
        ],
      },
      { kind: 'heading', text: '完成情况记录' },
      {
        kind: 'cards',
        load: getGanttTasksProcessList,
        // Asks for at most 20 reports, so of 25 five stay unrequested. Without a task id there is
        // no filter to send.
        request: ({ taskId }) => taskId && { page: 1, size: 20, taskId },
        title: 'gtpDate',
        titleFormat: day,
        lines: [['完成比例（%）：', 'gtpRate', kept], ...reportLines],
        state: 'gtpState',
      },
    ],
  },
  files: { checkfujian: { record: 'gtpId' } },
})
