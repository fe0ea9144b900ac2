import dayjs from 'dayjs'
import type { Row } from '../../../src/records'
import { Dice, moment } from '../../records/random'
import { userByAccount } from '../../server/people'
import { contracts } from '../contracts/contracts'
import { begunOf, phaseOf } from '../projects/life'
import { projects } from '../projects/projects'
import { stages } from './schedule'

const kinds = [
  ['01', '总控计划'],
  ['02', '年度施工计划'],
  ['04', '专项进度计划'],
] as const

const owners = ['demo', 'xujian', 'demo', 'majun'].map((account) => userByAccount(account)!)
const remarks = ['已按施工方案完成本阶段工作量，自检合格。', '受降雨影响略有滞后，已增加作业班组。', '监理已现场确认。']

/** The progress reports on the sample tasks. */
export const reports: Row[] = []

export const durationOf = ({ taskStartDate, taskEndDate }: Row) =>
  taskStartDate && taskEndDate ? dayjs(taskEndDate).diff(taskStartDate, 'day') + 1 : null

/** A task whose time has passed is finished, on time or late, unless it is `stuck`; a running one is partly done. */
function report(task: Row, plan: Row, begun: number, due: number, stuck: boolean) {
  const dice = new Dice(task.taskId)
  // The seed is the due day, so that a stage and its last part finish on the same day.
  const finished = due - new Dice(plan.planId + due).pick([0, 0, -1, -2, -4, -3, 4])
  const halfway = dice.between(30, 50, 5)
  const steps: [rate: number, daysAgo: number][] = [
    [halfway, Math.round((begun + due) / 2)],
    [stuck ? 30 : 100 - halfway, finished],
  ]
  for (const [gtpRate, daysAgo] of steps.filter(([, daysAgo]) => daysAgo > 0)) {
    reports.unshift({
      taskId: task.taskId,
      taskText: task.taskText,
      planId: plan.planId,
      pId: plan.pId,
      gtpRate,
      gtpDate: moment(daysAgo, 0),
      gtpRemark: dice.pick(remarks),
      gtpCreateUid: task.taskUid,
      gtpCreateUname: task.taskUname,
      gtpState: 7,
    })
    task.taskProgress += gtpRate
    if (task.taskProgress === 100) task.taskFinishTime = moment(daysAgo, 17 * 60)
  }
}

/** The tasks of a plan whose first task began `begun` days ago. */
function tasksOf(plan: Row, begun: number, index: number): Row[] {
  let number = 0

  function task(taskText: string, from: number, days: number, taskDoc: string, taskParent = ''): Row {
    const { uId, uName } = owners[number % owners.length]!
    const due = from - days + 1
    const made = {
      taskId: `${plan.planId}-${++number}`,
      taskText,
      taskUid: uId,
      taskUname: uName,
      taskStartDate: moment(from, 0),
      taskEndDate: moment(due, 0),
      taskDuration: days,
      taskDoc,
      taskPriority: days > 60 ? '高优先级' : '正常',
      taskState: 1,
      taskProgress: 0,
      taskFinishTime: null,
      taskParent,
      suspended: index % 7 === 3 && taskText === '装饰及室外工程',
      childNodes: [],
    }
    if (plan.planState === 7) report(made, plan, from, due, due > 0 && due < [34, 0, 25, 34][index % 4]!)
    return made
  }

  return stages.map(([name, days, result, parts]) => {
    const stage = task(name, begun, days, result)
    stage.childNodes = parts.map((part, half) =>
      task(part, begun - (half * days) / 2, days / 2, '隐蔽工程验收记录', stage.taskId),
    )
    begun -= days
    return stage
  })
}

const planned = [
  ...projects.filter(({ pParentId }) => pParentId === '0'),
  ...projects.filter(({ pParentId }) => pParentId !== '0').slice(0, 13),
]

export const plans: Row[] = planned.map((project, index) => {
  const { pId, pName, pParentId } = project
  const { conId, conName } = contracts.find((contract) => contract.pId === pId)!
  const [planType, kind] = kinds[pParentId === '0' ? 0 : 1 + (index % 2)]!
  const planState = pParentId === '0' || phaseOf(project) !== 'ahead' ? 7 : [1, 0, 2, 1][index % 4]
  const begun = begunOf(project)
  const [planDId, dName] = index % 2 ? ['112', '第二项目部'] : ['111', '第一项目部']
  const plan = { planId: `plan-${pId}`, pId, pName, conId, conName, planDId, dName, planType, planState }
  const ganttTasks = tasksOf(plan, begun, index)
  return {
    ...plan,
    planName: `${pName.split('-').at(-1)}${kind}`,
    planStart: ganttTasks[0]!.taskStartDate,
    planEnd: ganttTasks.at(-1)!.taskEndDate,
    planRemark: '关键节点按合同工期倒排，每周例会核对。',
    planCreateTime: moment(Math.max(begun + 12, index), 10 * 60),
    ganttTasks,
  }
})
