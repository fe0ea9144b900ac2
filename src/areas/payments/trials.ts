import type { Trials } from '../trials'

// A task is found by the kind of payment; its flow is that of the detailed type.
export default {
  'pageM/ContractPay/AdvancePay': { odd: { templatecode: 'AdvancePayConstruction' } },
  'pageM/ContractPay/ProgressPay': { odd: { templatecode: 'ConstructionProgressPay' } },
  'pageM/ContractPay/SettlementPay': { odd: { templatecode: 'ConstructionSettlementPay' } },
} satisfies Trials
