import type { CalendarDayItem } from 'vant'

/** A `formatter` for Vant's calendar, which doesn't highlight today by itself. */
export const markToday = (day: CalendarDayItem): CalendarDayItem =>
  day.date?.toDateString() === new Date().toDateString() ? { ...day, className: 'today' } : day
