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

/** Reads a field from the plan's row for one month. `index` is 0 for January. */
export const ofMonth = (index: number, field: string) => (row: Row) => row.invMonthlySchedules?.[index]?.[field]

/** Makes a label name the record's own year, and the one before it. Without a year they are "本年" and "上年". */
export const inYearOf =
  (field: string) =>
  (write: (year: string, last: string) => string) =>
  (row: Row): string => {
    const year = Number(row[field])
    return year ? write(`${year}年`, `${year - 1}年`) : write('本年', '上年')
  }
