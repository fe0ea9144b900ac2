import dayjs from 'dayjs'
import type { Row } from '@/records'
import { sum } from '@/ui/decimal'

/** Calendar days in the phone's zone; the time of day doesn't count. */
const afterEnd = (moment: dayjs.ConfigType, { taskEndDate }: Row) =>
  !!taskEndDate && dayjs(moment).isAfter(taskEndDate, 'day')

/** A task that isn't finished is measured by today. */
export const warningOf = (task: Row, now = new Date()) => (afterEnd(task.taskFinishTime || now, task) ? '逾期' : '临期')

export const finishedOnTime = (task: Row) =>
  !!task.taskFinishTime && !!task.taskEndDate && !afterEnd(task.taskFinishTime, task)

/** What a task's reports add up to, whatever their state. */
export const reportedRate = (reports: Row[]) => sum(0, ...reports.map(({ gtpRate }) => Number(gtpRate) || 0))
