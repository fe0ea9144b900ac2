import { amount, dictionary, suffix, text, written, type Format } from '@/records'
import { fixed } from '@/ui/decimal'

// How a contract's values read.

export const currency = dictionary('Tarvex_BZ')
export const biddingMethod = dictionary('Tarvex_ZBFS')
export const contractState = dictionary('Tarvex_HTZT')
export const execution = dictionary('Tarvex_HTZXQK')
export const contractType = dictionary('Tarvex_HTLX', '01', '02', '03')

/** The contract's sum on a card. */
export const sum = written((value) => (Number(value) ? `${fixed(value, 2)}元` : ''), 'amount', { amount: true })

/** A unit that stands there also without a value. */
const unit = (name: string, value: Format = text) => suffix(name, value, name)
export const yuan = unit('元', amount)
export const percent = unit('%')
export const times = unit('次')
export const calendarDays = unit('日历天')
export const period = written((value) => `第${value || ''}期`)
