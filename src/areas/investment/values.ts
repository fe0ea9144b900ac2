import { written, type Row } from '@/records'
import { fixed, shift } from '@/ui/decimal'

// Amounts are kept in yuan and read in ten thousands.

/** The exact quotient; only what is absent is empty. */
export const keptWan = written((value) => shift(value, -4), 'wan', { amount: true })
export const twoDecimals = written((value) => fixed(shift(value, -4), 2), 'wan', { amount: true })
/** 0 is empty. */
export const sixDecimals = written((value) => (Number(value) ? fixed(shift(value, -4), 6) : ''), 'wan', {
  amount: true,
})

/** A field of the plan's row for a month; January stands at place 0. */
export const ofMonth = (place: number, field: string) => (row: Row) => row.invMonthlySchedules?.[place]?.[field]
