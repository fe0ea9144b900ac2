import type { Cell, Format } from '@/records'
import { answer, percent, period, yuan } from './values'

// The panels below a contract's rows: its money, its securities and its accounts.
// The editions write some sums and dates differently, and have further rows.

interface Panel {
  title: string
  pieces: Cell[]
}

export const guarantee = (beneficiary: string): Panel => ({
  title: '履约保证金/保函信息',
  pieces: [
    ['是否需要履约保函', 'conPb', answer],
    ['履约保证方式', 'conPbWay'],
    ['履约保证/保函比例', 'conPbRate', percent],
    ['履约保证/保函金额', 'conPbMoney', yuan],
    ['履约保函受益人', beneficiary],
  ],
})

export const advancePayment = (...more: Cell[]): Panel => ({
  title: '预付款信息',
  pieces: [
    ['支付比例【Q】', 'conAcPayRate', percent],
    ['支付额【P*Q】', 'conAcMoney', yuan],
    ['扣回方式', 'conAcBackWay'],
    ['主要材料所占比重【N】', 'conAcMaterialRate', percent],
    ['起扣点', 'conAcBackStart', yuan],
    ['扣结点', 'conAcBackEnd', yuan],
    ['分几次扣完', 'conAcBackTimes'],
    ['扣回比例', 'conAcBackRate', percent],
    ['起扣期', 'conAcBackStartNu', period],
    ...more,
  ],
})

/** How a sum is taken back; `sum` is the beginning of its fields: conRm or conSc. */
const deduction = (sum: string): Cell[] => [
  ['扣回方式', `${sum}BackWay`],
  ['起扣点', `${sum}BackStart`, yuan],
  ['扣结点', `${sum}BackEnd`, yuan],
  ['扣回比例', `${sum}BackRate`, percent],
  ['起扣期', `${sum}BackStartNu`, period],
]

export const retention = (sum: Format, returned: Format, ...more: Cell[]): Panel => ({
  title: '质量保证金',
  pieces: [
    ['质量保证金比例【K】', 'conRmRate', percent],
    ['金额【Z=P*K】', 'conRmMoney', sum],
    ...deduction('conRm'),
    ['退回时间', 'conRmBackDate', returned],
    ...more,
  ],
})

export const safetyMeasures = (sum: Format, count: Format, ...more: Cell[]): Panel => ({
  title: '安全文明措施费',
  pieces: [
    ['安全文明措施金额', 'conScMoney', sum],
    ...deduction('conSc'),
    ['分几次扣完', 'conScBackTimes', count],
    ...more,
  ],
})

/** `account` is the beginning of its fields: conCa, conWa or conSs. */
export const accountPanel = (title: string, account: string): Panel => ({
  title,
  pieces: [
    ['专用账户', `${account}Name`],
    ['专用账号', account],
    ['专用开户行', `${account}Bank`],
    ['开户行行名', `${account}BankName`],
    ['开户行行号', `${account}BankNum`],
  ],
})
