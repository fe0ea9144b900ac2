import type { CalendarDayItem } from 'vant'

/** A calendar's formatter: the kit doesn't show which day today is. */
export const markToday = (day: CalendarDayItem): CalendarDayItem =>
  day.date?.toDateString() === new Date().toDateString() ? { ...day, className: 'today' } : day
