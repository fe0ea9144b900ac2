import type { Trials } from '../trials'

// A task's code names the kind of payment, but the flow template is that of the detailed type.
export default {
  'pageM/ContractPay/AdvancePay': { odd: { templatecode: 'AdvancePayConstruction' } },
  'pageM/ContractPay/ProgressPay': { odd: { templatecode: 'ConstructionProgressPay' } },
  'pageM/ContractPay/SettlementPay': { odd: { templatecode: 'ConstructionSettlementPay' } },
} satisfies Trials
