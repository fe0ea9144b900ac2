import dayjs from 'dayjs'

export interface Punch {
  aTime: string
  /** The result of the punch, a code of the dictionary "Tarvex_KQJG". */
  aType: string
  /** Where the punch was made. */
  aRemark: string
}

export interface ClockDay {
  days: string
  results: unknown
}

export interface WorkingDay {
  /** "01" is Monday, "07" Sunday. */
  awWeek: string
  awStartAm: string
  awEndPm: string
}

/** The start and end of work on a day: from the week's schedule, or 09:00 to 18:00 if that has no such day. */
export function dutyHours(week: WorkingDay[], day: Date): [on: string, off: string] {
  const hours = week.find(({ awWeek }) => awWeek === `0${day.getDay() || 7}`)
  return hours ? [hours.awStartAm, hours.awEndPm] : ['09:00', '18:00']
}

/** The day's first two punches, which count as clocking in and clocking out. Later ones are ignored. */
export const dutyPunches = (punches: Punch[]): Punch[] =>
  [...punches].sort((one, other) => dayjs(one.aTime).diff(other.aTime)).slice(0, 2)

export const clockedDays = (month: ClockDay[]) => month.filter(({ results }) => results != null).map(({ days }) => days)
