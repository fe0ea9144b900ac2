import dayjs from 'dayjs'

export const periods = ['年', '季度', '月'] as const

/** From the period's first day to the end of today. A quarter or month is sent unpadded: "2024-4-01 00:00:00". */
export function frameOf(period: (typeof periods)[number], today: Date) {
  const month = today.getMonth()
  const first = { 年: '01', 季度: month - (month % 3) + 1, 月: month + 1 }[period]
  return {
    startTime: `${today.getFullYear()}-${first}-01 00:00:00`,
    endTime: `${dayjs(today).format('YYYY-MM-DD')} 23:59:59`,
  }
}

/** The share of the planned nodes that is done, as a whole percentage. */
export const progressOf = (actual: number, plan: number) =>
  plan ? Math.min(100, Math.round((100 * actual) / plan)) : 0

/** A gauge's track is a little more than a half ring: 102 steps of a hundredth of π. */
export const trackSteps = 102

/** How many of the track's steps a value from 0 to 100 fills. */
export function stepsOf(value: number) {
  if (value >= 100) return trackSteps
  return value > 1 ? value : 0
}
