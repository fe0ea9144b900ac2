import { amount, answer, cut, text, written, type Cell, type Format, type Row } from '@/records'
import { percent, period, specialAccount, unit, when, yuan, type Account } from './values'

// The folding panels at the end of a contract's details: its amounts, guarantees and bank accounts.

interface Panel {
  title: string
  pieces: Cell[]
}

/** The formats that a kind of contract uses for the figures in its panels. */
interface Figures {
  yuan: Format
  percent: Format
  period: Format
  /** For "扣结点", the point at which the advance payment or the safety fee has been fully deducted. */
  end: Format
  /** For the amounts of the retention money and of the safety fee. */
  sum: Format
  count: Format
  returned: Format
}

export const worksFigures: Figures = {
  yuan,
  percent,
  period,
  end: yuan,
  sum: yuan,
  count: unit('次'),
  returned: cut(10),
}

/** These formats leave out the number 0. */
export const goodsFigures: Figures = {
  yuan: unit('元', amount),
  percent: unit('%', text),
  period: written((value) => `第${value || ''}期`),
  end: unit('%', text),
  sum: amount,
  count: text,
  returned: cut(10),
}

/** The company's name, or its id where the record has no name. */
export const beneficiary = (contract: Row) => contract.conPbBeneficiaryName || contract.conPbBeneficiaryId

export const guarantee: Panel = {
  title: '履约保证金/保函信息',
  pieces: [
    ['是否需要履约保函', 'conPb', answer],
    ['履约保证方式', 'conPbWay'],
    ['履约保证/保函比例', 'conPbRate', percent],
    ['履约保证/保函金额', 'conPbMoney', yuan],
    ['履约保函受益人', beneficiary],
  ],
}

/** Like `guarantee`, but the terms are shown only if the contract needs a guarantee. */
export const guaranteeIfNeeded = (...more: Cell[]): Panel => ({
  title: '履约保证金/保函信息',
  pieces: [
    ['是否需要履约保函', 'conPb', answer],
    ['履约保证方式', 'conPbWay', text, when('conPb')],
    ['履约保证/保函比例', 'conPbRate', goodsFigures.percent, when('conPb')],
    ['履约保证/保函金额', 'conPbMoney', yuan, when('conPb')],
    ...more,
  ],
})

export const advancePayment = ({ yuan, percent, period, end }: Figures, ...more: Cell[]): Panel => ({
  title: '预付款信息',
  pieces: [
    ['支付比例【Q】', 'conAcPayRate', percent],
    ['支付额【P*Q】', 'conAcMoney', yuan],
    ['扣回方式', 'conAcBackWay'],
    ['主要材料所占比重【N】', 'conAcMaterialRate', percent],
    ['起扣点', 'conAcBackStart', yuan],
    ['扣结点', 'conAcBackEnd', end],
    ['分几次扣完', 'conAcBackTimes'],
    ['扣回比例', 'conAcBackRate', percent],
    ['起扣期', 'conAcBackStartNu', period],
    ...more,
  ],
})

export const retention = ({ yuan, percent, period, sum, returned }: Figures, ...more: Cell[]): Panel => ({
  title: '质量保证金',
  pieces: [
    ['质量保证金比例【K】', 'conRmRate', percent],
    ['金额【Z=P*K】', 'conRmMoney', sum],
    ['扣回方式', 'conRmBackWay'],
    ['起扣点', 'conRmBackStart', yuan],
    ['扣结点', 'conRmBackEnd', yuan],
    ['扣回比例', 'conRmBackRate', percent],
    ['起扣期', 'conRmBackStartNu', period],
    ['退回时间', 'conRmBackDate', returned],
    ...more,
  ],
})

export const safetyMeasures = ({ yuan, percent, period, end, sum, count }: Figures, ...more: Cell[]): Panel => ({
  title: '安全文明措施费',
  pieces: [
    ['安全文明措施金额', 'conScMoney', sum],
    ['扣回方式', 'conScBackWay'],
    ['起扣点', 'conScBackStart', yuan],
    ['扣结点', 'conScBackEnd', end],
    ['扣回比例', 'conScBackRate', percent],
    ['起扣期', 'conScBackStartNu', period],
    ['分几次扣完', 'conScBackTimes', count],
    ...more,
  ],
})

export const account = ({
  title,
  fields: [name, number, bank, branch, branchNumber],
}: Account = specialAccount): Panel => ({
  title,
  pieces: [
    ['专用账户', name],
    ['专用账号', number],
    ['专用开户行', bank],
    ['开户行行名', branch],
    ['开户行行号', branchNumber],
  ],
})
