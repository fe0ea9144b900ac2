/*
 * Checks the figures that the supervisor and the owner enter when they review a payment: where
 * they start, how totals follow, which limits hold and what is saved. Most cases vary a few fields
 * of the shared `payment`, and many run through `review`, which prefills, recomputes, checks and
 * saves in that order. The `untouched` cases cover an approval passed without edits, which saves
 * nothing if the figures don't agree. The last table covers the choice of task name and flow
 * template.
 */
import { expect, test } from 'vitest'
import type { Row } from '@/records'
import { kinds, taskNameOf, templateOf } from './kinds'
import {
  amounts,
  doubtAbout,
  faultsOf,
  figuresOf,
  prefilled,
  recomputed,
  reviewed,
  reviewerAt,
  untouched,
  type Figures,
  type Reviewer,
} from './review'
import reviewApproval from './reviewApproval'

/**
 * The amounts agree with each other, so a fault in a case comes from what that case changes: 300 +
 * 700 = 1000 done, 1000 − 30 − 100 = 870 payable, 270 + 600 = 870, 5000 + 1000 = 6000 done in
 * total and 2000 + 870 = 2870 paid in total.
 */
const payment = {
  conMoneyTotal: 10000,
  YFKCumulative: 500,
  payDoneTotalLast: 5000,
  payTotalLast: 2000,
  payTotal: 2870,
  payDone: 1000,
  payDoneLaborCost: 300,
  payDoneQtjk: 700,
  payDoneTotal: 6000,
  payDeductZbj: 30,
  payDeductYfk: 100,
  payPrepaymentBalance: 200,
  payApply: 870,
  payLaborCostPayable: 270,
  payOtherExpensesPayable: 600,
}

/**
 * `differences` alters the stored payment, `typed` the reviewer's entries. The entries replace
 * prefilled figures before the recomputation, so that the totals follow them.
 */
function review(by: Reviewer, typed: Partial<Figures>, differences: Row = {}) {
  const record = { ...payment, ...differences }
  const figures = recomputed({ ...prefilled(record, by), ...typed }, record, by)
  return { faults: faultsOf(figures, record, by), saved: reviewed(figures, record, by) }
}

// The third name contains the first, so a match on part of the name would fail here.
test('only the two steps of that very name are reviews', () => {
  expect(['监理审批', '业主审批', '总监理审批', undefined].map(reviewerAt)).toEqual([
    'supervisor',
    'owner',
    undefined,
    undefined,
  ])
})

// A stored 0 may be a real balance or a column nobody filled in. A party's own 0 counts once its
// work done is filled in: with `payDoneSup` 900 the supervisor begins at 0, but with 0 or "0.00"
// at the applicant's 200. The owner falls back to the supervisor's figure, even a 0, and reaches
// the applicant's if that is null. Mind the spelling: the reviewers' fields say `PrePayment`, the
// applicant's `Prepayment`.
test.each<[Reviewer, Row, string]>([
  ['supervisor', {}, '200'],
  ['supervisor', { payPrePaymentBalanceSup: 0 }, '200'],
  ['supervisor', { payPrePaymentBalanceSup: 150, payPrePaymentBalanceOwner: 120 }, '150'],
  ['supervisor', { payDoneSup: 0, payPrePaymentBalanceSup: 0 }, '200'],
  ['supervisor', { payDoneSup: '0.00', payPrePaymentBalanceSup: '0.00' }, '200'],
  ['supervisor', { payDoneSup: 900, payPrePaymentBalanceSup: 0 }, '0'],
  ['supervisor', { payDoneSup: 900, payPrePaymentBalanceSup: null }, '200'],
  ['owner', { payDoneSup: 900, payPrePaymentBalanceSup: 150, payPrePaymentBalanceOwner: 0 }, '150'],
  ['owner', { payDoneOwner: 900, payPrePaymentBalanceSup: 150, payPrePaymentBalanceOwner: 0 }, '0'],
  ['owner', { payPrePaymentBalanceSup: null }, '200'],
  ['owner', { payPrePaymentBalanceSup: 150 }, '150'],
  ['owner', { payPrePaymentBalanceSup: 0 }, '0'],
  ['owner', { payPrePaymentBalanceSup: 150, payPrePaymentBalanceOwner: 120 }, '120'],
])('the %s of a payment with %o begins at %s', (by, figures, shown) => {
  expect(prefilled({ ...payment, ...figures }, by).advanceLeft).toBe(shown)
})

// In both typed cases 900.1 − 0.2 − 0.1 must give 899.8 without a binary tail, and the owner's
// fine of 50 isn't subtracted. The supervisor's percentage stays at 2870 / 10000 = 28.70, while
// the owner's follows the new total: 2899.8 / 10000 rounds to 29.00. In the last case a null
// earlier total counts as 0, and a contract sum of 0 gives a null percentage.
test.each<[Reviewer, Partial<Figures>, Row, Row]>([
  [
    'supervisor',
    { done: '900.1', advance: '0.2', retention: '0.1' },
    {},
    { payDoneSup: 900.1, payDoneTotalSup: 5900.1, payApplySup: 899.8, payTotalSup: 2899.8, payTotalP: '28.70' },
  ],
  [
    'owner',
    { done: '900.1', advance: '0.2', retention: '0.1' },
    { payDeductFineOwner: 50 },
    { payDoneTotalOwner: 6000, payApplyOwner: 899.8, payTotal: 2899.8, payTotalP: '29.00' },
  ],
  ['owner', {}, { payTotalLast: null, conMoneyTotal: 0 }, { payTotal: 870, payTotalP: null }],
])('the %s totals %o to the cent', (by, typed, differences, saved) => {
  expect(review(by, typed, differences).saved).toMatchObject(saved)
})

// Only the retention was typed; the work done and the advance deduction come from the changed
// payment: 900 − 20 − 100 = 780.
test('figures that the reviewer has not typed follow a payment that was changed since', () => {
  const figures = figuresOf({ ...payment, payDone: 900 }, 'supervisor', { retention: '20' })
  expect(figures).toMatchObject({ done: '900', retention: '20', payable: '780' })
})

test("the supervisor leaves the payment's own total alone", () => {
  expect(review('supervisor', { done: '900' }).saved).not.toHaveProperty('payTotal')
})

// An amount is plain digits with at most two decimals. A blank is refused too, so 0 has to be
// entered as such.
test.each(['12.345', '05', '-1', '.5', '5.', '', '12a', '1,000', '1e2', ' 1'])('"%s" is no amount', (advanceLeft) => {
  expect(review('owner', { advanceLeft }).faults).toEqual({ advanceLeft: '请输入正确的预付款余额' })
})

const parts = '人工费、工料机费及其它费用(1000.01)不能大于本期完成工程造价(1000)'

test.each<[string, Partial<Figures>, Row, Partial<Figures>]>([
  ['nothing at the limits', { doneLabour: '0.1', doneOther: '0.2', advanceLeft: '500.00' }, {}, {}],
  ['no tail of a binary sum', { payableLabour: '0.1', payableOther: '0.2' }, { payApply: 0.3 }, {}],
  ['parts a cent too high', { doneLabour: '300.01' }, {}, { doneLabour: parts, doneOther: parts }],
  [
    'more than the contract',
    { done: '10130.50' },
    {},
    {
      done: '本期完成工程造价不能大于合同签订金额(10000)',
      doneTotal: '截至本期累计已完成工程造价(15130.5)不能大于合同签订金额(10000)',
      payable: '本期申请支付(10000.5)不能大于合同签订金额(10000)',
    },
  ],
  ['deductions above the work done', { done: '129.99' }, {}, { payable: '请输入正确的本期应付进度款' }],
  ['nothing when the whole advance is deducted beside a retention', { advance: '500' }, { payDeductFineSup: 50 }, {}],
  [
    'an advance deduction a cent too high',
    { advance: '500.01' },
    {},
    { advance: '本期应扣预付款金额(500.01)不能大于预付款支付总额(500)' },
  ],
  [
    'nothing when a contract without an advance is cut',
    { done: '900' },
    { YFKCumulative: null, payDeductYfk: 0, payPrepaymentBalance: 0, payDeductFineSup: 50 },
    {},
  ],
  [
    'an advance that was never paid',
    { advance: '1', retention: '0' },
    { YFKCumulative: undefined },
    {
      advance: '本期应扣预付款金额(1)不能大于预付款支付总额(0)',
      advanceLeft: '预付款余额(200)不能大于预付款支付总额(0)',
    },
  ],
  [
    'more than was applied for',
    { payableOther: '601' },
    {},
    {
      payableLabour: '本期应付进度款人工费(871)不能大于本期应付进度款(870)',
      payableOther: '截至本期应付工料机费(871)不能大于本期应付进度款(870)',
    },
  ],
])('the checks find %s', (_, typed, differences, faults) => {
  expect(review('supervisor', typed, differences).faults).toEqual(faults)
})

/**
 * Retention 30, advance 100 and a fine of 871 make 1001, one above the work done. A fine of 870
 * just fits.
 */
const fined = { retention: '本期应扣保留金、罚款及预付款(1001)不能大于本期完成工程造价(1000)' }

test.each<[Reviewer, Row, Partial<Figures>]>([
  ['supervisor', { payDeductFineSup: 870 }, {}],
  ['supervisor', { payDeductFineSup: 871 }, fined],
  ['supervisor', { payDeductFineOwner: 871 }, {}],
  ['owner', { payDeductFineOwner: 871 }, fined],
  ['owner', { payDeductFineSup: 871 }, {}],
])("the %s's limits count only that party's own fine: %o", (by, fines, faults) => {
  expect(review(by, {}, fines).faults).toEqual(faults)
})

/**
 * Fills one party's amount fields with the same zero, given as a number or as text such as "0.00".
 */
const zerosOf = (by: Reviewer, zero: unknown = 0) =>
  Object.fromEntries(Object.values(amounts).map((fields) => [fields[by], zero]))

/** The payment's fields after a review in which the amounts of `typed` were entered. */
const after = (by: Reviewer, typed: Partial<Figures>, differences: Row = {}) => ({
  ...differences,
  ...review(by, typed, differences).saved,
})

/**
 * Without the advance deduction, 1000 − 30 = 970 is payable.
 */
const noAdvance = after('supervisor', { advance: '0' })

// Zeros in all of a party's amounts count as not filled in, so the earlier party's figures are
// used. A single 0 among filled amounts is a decision and stays. The owner therefore inherits the
// supervisor's undeducted advance: 970 payable, 2000 + 970 = 2970 in total, 29.70 percent of
// 10000. An owner who set the retention to 0 keeps 1000 − 100 = 900.
test.each<[string, Reviewer, Row, Row]>([
  ["the applicant's figures", 'supervisor', {}, { payDoneSup: 1000, payApplySup: 870, payTotalSup: 2870 }],
  ["the applicant's figures over a server's zeros", 'supervisor', zerosOf('supervisor'), { payApplySup: 870 }],
  ['their own 0 at a second visit', 'supervisor', noAdvance, { payDeductYfkSup: 0, payApplySup: 970 }],
  [
    "the supervisor's 0",
    'owner',
    { ...noAdvance, ...zerosOf('owner') },
    { payDeductYfkOwner: 0, payApplyOwner: 970, payTotal: 2970, payTotalP: '29.70' },
  ],
  [
    'their own 0 at a second visit',
    'owner',
    after('owner', { retention: '0' }, after('supervisor', {})),
    { payDeductZbjOwner: 0, payApplyOwner: 900, payTotal: 2900 },
  ],
])('passing untouched saves %s for the %s', (_, by, differences, saved) => {
  expect(untouched({ ...payment, ...differences }, by)).toMatchObject(saved)
})

// Each case breaks one relation. An application of 870.01 differs from the computed 870, a running
// total of 5000 from 5000 + 1000, and the supervisor's 900 would leave the owner 770 payable where
// 870 is stored. Nothing is saved then, and `doubtAbout` supplies the reason.
test.each<[Reviewer, string, Row]>([
  ['owner', '本期完成工程造价为0或未填写', zerosOf('supervisor')],
  ['owner', '本期完成工程造价为0或未填写', { ...zerosOf('supervisor', '0.00'), ...zerosOf('owner', '0.00') }],
  ['supervisor', '本期应付进度款与其他金额不符', { payApply: 870.01 }],
  ['supervisor', '截至本期累计已完成工程造价与其他金额不符', { payDoneTotal: 5000 }],
  ['owner', '本期应付进度款与其他金额不符', { payDoneSup: 900 }],
  ['owner', '本期应付进度款与其他金额不符', { payApplySup: '' }],
  ['supervisor', '其中人工费未填写', { payDoneLaborCost: null }],
  ['supervisor', '本期应扣预付款金额(100)不能大于预付款支付总额(99)', { YFKCumulative: 99, payPrepaymentBalance: 0 }],
  ['owner', fined.retention, { payDeductFineOwner: 871 }],
])('passing untouched, the %s leaves the payment as it is and is told "%s"', (by, doubt, differences) => {
  const record = { ...payment, ...differences }
  expect(untouched(record, by)).toEqual({})
  expect(doubtAbout(prefilled(record, by), record, by)).toBe(doubt)
})

// `fault` judges the record that the task holds, which agrees, so it finds nothing. `save` is
// given a newer payment whose total of 5000 no longer equals 5000 + 1000.
test('untouched figures that somebody else’s correction keeps from being saved stop the approval', async () => {
  const task = { step: { actname: '监理审批' }, record: payment } as any
  // `toThrow` needs the error thrown directly; a rejected promise would not satisfy it.
  expect(() => reviewApproval.save({ ...payment, payDoneTotal: 5000 }, task)).toThrow('支付申请已被修改')
  expect(reviewApproval.fault(task)).toBeFalsy()
})

// The dictionary's name wins over the detailed type: "0202" with the name of "0203" gets the
// template of "0203". The code decides only if no name matches, and type "01" has no service
// templates.
test.each([
  ['02', '0201', '施工', '进度款(施工)', 'ConstructionProgressPay'],
  ['02', '0202', '服务', '进度款(服务)', 'ServiceProgressPay'],
  ['02', '0203', undefined, '进度款', 'SuprServiceProgressPay'],
  [
    '02',
    '0202',
    '进度款支付申请（服务类含监理费）',
    '进度款(进度款支付申请（服务类含监理费）)',
    'SuprServiceProgressPay',
  ],
  ['03', '0309', '结算款申请（服务类不含监理费）', '结算款(结算款申请（服务类不含监理费）)', 'ServiceSettlementPay'],
  ['01', '0102', '服务', '预付款(服务)', 'AdvancePayConstruction'],
])('a payment of type %s/%s named %s is the task %s of the flow %s', (payType, payTypeDetailed, title, ...expected) => {
  // Detailed names are kept under the dictionary's code plus the type, such as `Tarvex_ZFLX.02`.
  // An empty object acts as a dictionary that hasn't loaded.
  const names = title ? { [`Tarvex_ZFLX.${payType}`]: { [payTypeDetailed]: title } } : {}
  const given = [kinds[payType]!, { payType, payTypeDetailed }, { names, config: {}, query: {}, state: {} }] as const
  expect([taskNameOf(...given), templateOf(...given)]).toEqual(expected)
})
