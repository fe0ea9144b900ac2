import dayjs from 'dayjs'
import type { Row } from '@/records'
import { sum } from '@/ui/decimal'

/** Whether `moment` is after the task's end date, compared by calendar day in the phone's time zone. */
const afterEnd = (moment: dayjs.ConfigType, { taskEndDate }: Row) =>
  !!taskEndDate && dayjs(moment).isAfter(taskEndDate, 'day')

/** A finished task is judged by its finish time, an unfinished one by today's date. */
export const warningOf = (task: Row, now = new Date()) => (afterEnd(task.taskFinishTime || now, task) ? '逾期' : '临期')

export const finishedOnTime = (task: Row) =>
  !!task.taskFinishTime && !!task.taskEndDate && !afterEnd(task.taskFinishTime, task)

/** The sum of the percentages in a task's reports, approved or not. */
export const reportedRate = (reports: Row[]) => sum(0, ...reports.map(({ gtpRate }) => Number(gtpRate) || 0))
