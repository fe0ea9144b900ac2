import { dictionary, kept, keptAmount, map, suffix, text, written, yesNo01, type Format } from '@/records'
import { fixed } from '@/ui/decimal'

// How a contract's values read.

export const currency = dictionary('Tarvex_BZ')
export const biddingMethod = dictionary('Tarvex_ZBFS')
export const contractState = dictionary('Tarvex_HTZT')
export const execution = dictionary('Tarvex_HTZXQK')
export const contractType = dictionary('Tarvex_HTLX', '01', '02', '03')

/** The forms store 1 and 0, others the word itself. */
export const answer = written((value, row, env) => yesNo01(value, row, env) || text(value, row, env), 'map', {
  codes: ['1', '0'],
})
export const isYes = (value: unknown) => value == 1 || value === '是'

/** Whether a supplement adds or takes away. */
export const direction = map({ 0: '减少', 1: '增加' })

/** The contract's sum on a card; what was typed without being a number stays as it is. */
export const sum = suffix(
  '元',
  written((value) => fixed(value, 2) || String(value || ''), 'amount', { amount: true }),
)

/** A unit that stands there also without a value. */
const unit = (name: string, value: Format = kept) => suffix(name, value, name)
export const yuan = unit('元', keptAmount)
export const percent = unit('%')
export const times = unit('次')
export const calendarDays = unit('日历天')
export const period = written((value) => `第${value ?? ''}期`)
