import dayjs from 'dayjs'

/** A chosen day ("2024-03-05") at the present time of day, with the phone's zone. */
export const momentOn = (day: string) => dayjs(`${day}T${dayjs().format('HH:mm:ss')}`).format()

/** A chosen month ("2024-03") as its first moment, with the phone's zone. */
export const monthStart = (month: string) => dayjs(`${month}-01`).format()

/** A chosen month with today's day and time; a day that the month doesn't have becomes its last. */
export function momentIn(month: string): string {
  const now = dayjs()
  const first = dayjs(`${month}-01`)
  const day = first.date(Math.min(now.date(), first.daysInMonth())).format('YYYY-MM-DD')
  return momentOn(day)
}
