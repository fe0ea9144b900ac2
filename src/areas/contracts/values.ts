import { dictionary, kept, keptAmount, map, suffix, text, written, type Format, type Row } from '@/records'
import { fixed } from '@/ui/decimal'

// The formats of a contract's values.

export const currency = dictionary('Tarvex_BZ')
export const contractState = dictionary('Tarvex_HTZT')
export const execution = dictionary('Tarvex_HTZXQK')

export const isYes = (value: unknown) => value == 1 || value === '是'
/** Line options that show the line only if the answer in `field` is yes. */
export const when = (field: string) => ({ show: (row: Row) => isYes(row[field]) })

/** Whether a supplementary contract raises or lowers the amount or the duration. */
export const direction = map({ 0: '减少', 1: '增加' })

/** The contract's amount on a card, with two decimals. A stored text that is no number is shown as it is. */
export const sum = suffix(
  '元',
  written((value) => fixed(value, 2) || String(value || ''), 'amount', { amount: true }),
)

/** Appends a unit, which is shown even without a value: "5%", or just "%". */
export const unit = (name: string, value: Format = kept) => suffix(name, value, name)
export const yuan = unit('元', keptAmount)
export const percent = unit('%')
export const calendarDays = unit('日历天')
/** Like `calendarDays`, but leaves out the number 0. */
export const days = unit('日历天', text)
export const period = written((value) => `第${value ?? ''}期`)

/** One of a contract's bank accounts. */
export interface Account {
  title: string
  fields: [name: string, number: string, bank: string, branch: string, branchNumber: string]
}

export const specialAccount: Account = {
  title: '账号信息',
  fields: ['conCaName', 'conCa', 'conCaBank', 'conCaBankName', 'conCaBankNum'],
}
export const wageAccount: Account = {
  title: '工资专用账号信息',
  fields: ['conWaName', 'conWa', 'conWaBank', 'conWaBankName', 'conWaBankNum'],
}
export const socialSecurityAccount: Account = {
  title: '社保代缴费用',
  fields: ['conSsName', 'conSs', 'conSsBank', 'conSsBankName', 'conSsBankNum'],
}
