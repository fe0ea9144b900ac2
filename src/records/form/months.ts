import dayjs from 'dayjs'

/** Adds the current time and the phone's zone to a day: "2024-03-05" gives "2024-03-05T14:30:00+08:00". */
export const momentOn = (day: string) => dayjs(`${day}T${dayjs().format('HH:mm:ss')}`).format()

/** The first moment of a month in the phone's zone: "2024-03" gives "2024-03-01T00:00:00+08:00". */
export const monthStart = (month: string) => dayjs(`${month}-01`).format()

/** Adds today's day and time to a month such as "2024-03". If the month is too short, its last day is used. */
export function momentIn(month: string): string {
  const now = dayjs()
  const first = dayjs(`${month}-01`)
  const day = first.date(Math.min(now.date(), first.daysInMonth())).format('YYYY-MM-DD')
  return momentOn(day)
}
