import dayjs from 'dayjs'
import type { Row } from '@/records'
import { knownDate } from '@/ui/date'
import { sum } from '@/ui/decimal'

const endOf = ({ taskEndDate }: Row) => knownDate(taskEndDate)
const finishOf = ({ taskFinishTime }: Row) => knownDate(taskFinishTime)

/** Whether `moment` is after the task's end date, compared by calendar day in the phone's time zone. */
const afterEnd = (moment: dayjs.ConfigType, task: Row) => !!endOf(task) && dayjs(moment).isAfter(endOf(task), 'day')

/** A finished task is judged by its finish time, an unfinished one by today's date. */
export const warningOf = (task: Row, now = new Date()) => (afterEnd(finishOf(task) || now, task) ? '逾期' : '临期')

export const finishedOnTime = (task: Row) => !!finishOf(task) && !!endOf(task) && !afterEnd(finishOf(task), task)

const isFinished = (task: Row) => !!finishOf(task) || task.taskProgress >= 100

/** The steps of a plan: which are finished, and which one it has got to. Without any progress it is at none. */
export function stepsOf(tasks: Row[]) {
  const begun = tasks.some((task) => isFinished(task) || task.taskProgress > 0)
  const current = begun && tasks.find((task) => !isFinished(task))
  return tasks.map((task) => ({ task, finished: isFinished(task), current: task === current }))
}

/** The sum of the percentages in a task's reports, approved or not. */
export const reportedRate = (reports: Row[]) => sum(0, ...reports.map(({ gtpRate }) => Number(gtpRate) || 0))
