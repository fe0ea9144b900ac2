/*
 * Claims the payment pages and loads approval code on demand. The exact name stands before the
 * pattern, which would match it too.
 */
import type { AreaEntry } from '..'

export default {
  owns: ['pageM/ContractPay/'],
  approvals: [
    ['ConstructionProgressPay', () => import('./reviewApproval')],
    [/AdvancePay|ProgressPay|RetentionPay|SettlementPay/, () => import('./approval')],
  ],
} satisfies AreaEntry
