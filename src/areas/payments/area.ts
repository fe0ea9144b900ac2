import type { AreaEntry } from '..'

export default {
  owns: [],
  approvals: [[/AdvancePay|ProgressPay|RetentionPay|SettlementPay/, () => import('./approval')]],
} satisfies AreaEntry
