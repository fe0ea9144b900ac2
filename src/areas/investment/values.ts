import { written, type Row } from '@/records'
import { fixed, shift } from '@/ui/decimal'

// Amounts are stored in yuan and shown in 万元 (ten thousand yuan).

/** Shown without rounding. 0 shows as "0", and only a missing value as empty. */
export const keptWan = written((value) => shift(value, -4), 'wan', { amount: true })
export const twoDecimals = written((value) => fixed(shift(value, -4), 2), 'wan', { amount: true })
/** Shows 0 as empty. */
export const sixDecimals = written((value) => (Number(value) ? fixed(shift(value, -4), 6) : ''), 'wan', {
  amount: true,
})

/** Reads a field from the plan's row for one month. `place` is 0 for January. */
export const ofMonth = (place: number, field: string) => (row: Row) => row.invMonthlySchedules?.[place]?.[field]
