import type { Row } from '@/records'
import { difference, exceeds, percent, shift, sum } from '@/ui/decimal'

// The review of a construction progress payment: the supervisor and then the owner each state their own figures.

export type Reviewer = 'supervisor' | 'owner'

const steps: Record<string, Reviewer> = { 监理审批: 'supervisor', 业主审批: 'owner' }

/** The reviewer at the flow step of this name. Most steps have none. */
export const reviewerAt = (step = ''): Reviewer | undefined => steps[step]

/** Each amount's label and the field in which each party keeps it. */
export const amounts = {
  done: { label: '本期完成工程造价', applicant: 'payDone', supervisor: 'payDoneSup', owner: 'payDoneOwner' },
  doneLabour: {
    label: '其中人工费',
    applicant: 'payDoneLaborCost',
    supervisor: 'payDoneLaborCostSup',
    owner: 'payDoneLaborCostOwner',
  },
  doneOther: {
    label: '其中工料机费及其它费用',
    applicant: 'payDoneQtjk',
    supervisor: 'payDoneQtjkSup',
    owner: 'payDoneQtjkOwner',
  },
  doneTotal: {
    label: '截至本期累计已完成工程造价',
    applicant: 'payDoneTotal',
    supervisor: 'payDoneTotalSup',
    owner: 'payDoneTotalOwner',
  },
  retention: {
    label: '本期应扣保留金',
    applicant: 'payDeductZbj',
    supervisor: 'payDeductZbjSup',
    owner: 'payDeductZbjOwner',
  },
  advance: {
    label: '本期应扣预付款',
    applicant: 'payDeductYfk',
    supervisor: 'payDeductYfkSup',
    owner: 'payDeductYfkOwner',
  },
  advanceLeft: {
    label: '预付款余额',
    applicant: 'payPrepaymentBalance',
    supervisor: 'payPrePaymentBalanceSup',
    owner: 'payPrePaymentBalanceOwner',
  },
  payable: { label: '本期应付进度款', applicant: 'payApply', supervisor: 'payApplySup', owner: 'payApplyOwner' },
  payableLabour: {
    label: '其中本期应付进度款人工费',
    applicant: 'payLaborCostPayable',
    supervisor: 'payLaborCostPayableSup',
    owner: 'payLaborCostPayableOwner',
  },
  payableOther: {
    label: '其中本期应付进度款工料机费及其他费用',
    applicant: 'payOtherExpensesPayable',
    supervisor: 'payOtherExpensesPayableSup',
    owner: 'payOtherExpensesPayableOwner',
  },
}

export type Amount = keyof typeof amounts
export const order = Object.keys(amounts) as Amount[]

/** A reviewer's amounts in yuan, as the texts of the input fields. */
export type Figures = Record<Amount, string>
type Faults = Partial<Record<Amount, string>>

const orZero = (value: unknown) => value || 0

const isMissing = (figure: unknown) => (figure ?? '') === ''

/** Some servers write 0 into fields that nobody has filled, so a 0 alone doesn't prove a review. */
const isEmpty = (figure: unknown) => isMissing(figure) || shift(figure, 0) === '0'

/**
 * The figures that a review starts with: the reviewer's own earlier ones, or else those of the party before (applicant,
 * then supervisor, then owner). A reviewer's own 0 counts only if their `done` amount shows that they have really
 * reviewed.
 */
export function prefilled(payment: Row, reviewer: Reviewer): Figures {
  const hasReviewed = !isEmpty(payment[amounts.done[reviewer]])
  const isOpen = hasReviewed ? isMissing : isEmpty
  const figureOf = (fields: (typeof amounts)[Amount]) => {
    const own = payment[fields[reviewer]]
    const before = reviewer === 'owner' ? payment[fields.supervisor] : undefined
    const figure = isOpen(own) ? (before ?? payment[fields.applicant]) : own
    return shift(figure, 0) || String(figure ?? '')
  }
  return Object.fromEntries(order.map((amount) => [amount, figureOf(amounts[amount])])) as Figures
}

/** Amounts that follow from the others and can't be typed. */
export const isDerived = (amount: Amount, reviewer: Reviewer) =>
  amount === 'payable' || (amount === 'doneTotal' && reviewer === 'supervisor')

export function recomputed(figures: Figures, payment: Row, reviewer: Reviewer): Figures {
  const done = orZero(figures.done)
  return {
    ...figures,
    payable: difference(done, orZero(figures.advance), orZero(figures.retention)),
    doneTotal: isDerived('doneTotal', reviewer) ? sum(orZero(payment.payDoneTotalLast), done) : figures.doneTotal,
  }
}

/** The figures shown: those that the review starts with, and over them what the reviewer has `typed`. */
export const figuresOf = (payment: Row, reviewer: Reviewer, typed?: Partial<Figures>): Figures =>
  typed ? recomputed({ ...prefilled(payment, reviewer), ...typed }, payment, reviewer) : prefilled(payment, reviewer)

const wellFormed = /^(0|[1-9]\d*)(\.\d{1,2})?$/

const malformed: Figures = {
  done: '请输入正确的本期完成工程造价',
  doneLabour: '请输入正确的人工费',
  doneOther: '请输入正确的工料机费及其它费用',
  doneTotal: '请输入正确的截至本期累计已完成工程造价',
  retention: '请输入正确的本期应扣保留金',
  advance: '请输入正确的本期应扣预付款',
  advanceLeft: '请输入正确的预付款余额',
  payable: '请输入正确的本期应付进度款',
  payableLabour: '请输入正确的本期应付进度款人工费',
  payableOther: '请输入正确的本期应付进度款工料机费及其他费用',
}

type Limit = [value: unknown, limit: unknown, message: (value: string, limit: string) => string]

/** Each amount's upper limit. For both reviewers, the subtotals are checked against the applicant's figures. */
function limitsOf(figures: Figures, payment: Row, reviewer: Reviewer): Record<Amount, Limit> {
  const { conMoneyTotal, YFKCumulative, payDone, payApply } = payment
  const fine = orZero(reviewer === 'owner' ? payment.payDeductFineOwner : payment.payDeductFineSup)
  const payableParts = sum(figures.payableLabour, figures.payableOther)
  const doneParts: Limit = [
    sum(figures.doneLabour, figures.doneOther),
    payDone,
    (value, limit) => `人工费、工料机费及其它费用(${value})不能大于本期完成工程造价(${limit})`,
  ]
  return {
    done: [figures.done, conMoneyTotal, (_, limit) => `本期完成工程造价不能大于合同签订金额(${limit})`],
    doneLabour: doneParts,
    doneOther: doneParts,
    doneTotal: [
      figures.doneTotal,
      conMoneyTotal,
      (value, limit) => `截至本期累计已完成工程造价(${value})不能大于合同签订金额(${limit})`,
    ],
    retention: [
      sum(figures.retention, fine, figures.advance),
      payDone,
      (value, limit) => `本期应扣保留金、罚款及预付款(${value})不能大于本期完成工程造价(${limit})`,
    ],
    advance: [
      figures.advance,
      orZero(YFKCumulative),
      (value, limit) => `本期应扣预付款金额(${value})不能大于预付款支付总额(${limit})`,
    ],
    advanceLeft: [
      figures.advanceLeft,
      orZero(YFKCumulative),
      (value, limit) => `预付款余额(${value})不能大于预付款支付总额(${limit})`,
    ],
    payable: [
      figures.payable,
      orZero(conMoneyTotal),
      (value, limit) => `本期申请支付(${value})不能大于合同签订金额(${limit})`,
    ],
    payableLabour: [
      payableParts,
      orZero(payApply),
      (value, limit) => `本期应付进度款人工费(${value})不能大于本期应付进度款(${limit})`,
    ],
    payableOther: [
      payableParts,
      orZero(payApply),
      (value, limit) => `截至本期应付工料机费(${value})不能大于本期应付进度款(${limit})`,
    ],
  }
}

/** An error message for each amount that is malformed or exceeds its limit. */
export function faultsOf(figures: Figures, payment: Row, reviewer: Reviewer): Faults {
  const limits = limitsOf(figures, payment, reviewer)
  const faults: Faults = {}
  for (const amount of order) {
    const [value, limit, message] = limits[amount]
    if (!wellFormed.test(figures[amount])) faults[amount] = malformed[amount]
    else if (exceeds(value, limit)) faults[amount] = message(shift(value, 0), shift(limit, 0))
  }
  return faults
}

const stored = (figure: string) => (shift(figure, 0) ? Number(figure) : null)

/** The fields that the review writes into the payment. Only the owner's review changes `payTotal`, the total paid. */
export function reviewed(figures: Figures, payment: Row, reviewer: Reviewer): Row {
  const own = Object.fromEntries(order.map((amount) => [amounts[amount][reviewer], stored(figures[amount])]))
  const paid = sum(figures.payable, orZero(payment.payTotalLast))
  const total = reviewer === 'owner' ? paid : orZero(payment.payTotal)
  return {
    ...own,
    [reviewer === 'owner' ? 'payTotal' : 'payTotalSup']: stored(paid),
    payTotalP: percent(total, payment.conMoneyTotal) || null,
  }
}

/** Why the prefilled figures can't be saved unedited as the reviewer's own. Undefined if they can. */
export function doubtAbout(figures: Figures, payment: Row, reviewer: Reviewer): string | undefined {
  if (isEmpty(figures.done)) return '本期完成工程造价为0或未填写'
  const added = recomputed(figures, payment, reviewer)
  const wrong = order.find((amount) => added[amount] !== figures[amount])
  if (wrong) return `${amounts[wrong].label}与其他金额不符`
  const missing = order.find((amount) => isMissing(figures[amount]))
  if (missing) return `${amounts[missing].label}未填写`
  return Object.values(faultsOf(figures, payment, reviewer))[0]
}

/** The fields to save if the reviewer approves without typing: the figures shown, or none if `doubtAbout` objects. */
export function untouched(payment: Row, reviewer: Reviewer): Row {
  const figures = prefilled(payment, reviewer)
  return doubtAbout(figures, payment, reviewer) ? {} : reviewed(figures, payment, reviewer)
}
