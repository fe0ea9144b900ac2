/*
 * Gathers the families of the investment area into one array and derives the area's screens from
 * it.
 */
import { screensOfArea } from '@/records'
import { BudgetDeclare } from './BudgetDeclare'
import { FinalAccountsApply } from './FinalAccountsApply'
import { FundSchemeApply } from './FundSchemeApply'
import { InvestmentCompleteMonth, InvestmentCompleteMonthUpgrade } from './InvestmentCompleteMonth'
import { InvestmentCompletion } from './InvestmentCompletion'
import { InvestmentControlmanage, InvestmentControlmanageOne } from './InvestmentControlmanage'
import { InvestmentControlmanageMl } from './InvestmentControlmanageMl'
import { InvestmentPlanYear } from './InvestmentPlanYear'
import { InvFundRelease, InvFundRelease01 } from './InvFundRelease'
import { SettlementApply } from './SettlementApply'

/**
 * A family gets its screens here only by being in this array, so importing it isn't enough. Files
 * that build two editions contribute two entries.
 */
export const families = [
  InvestmentControlmanage,
  InvestmentControlmanageOne,
  InvestmentControlmanageMl,
  InvestmentPlanYear,
  InvestmentCompleteMonth,
  InvestmentCompleteMonthUpgrade,
  InvestmentCompletion,
  InvFundRelease,
  InvFundRelease01,
  FundSchemeApply,
  BudgetDeclare,
  SettlementApply,
  FinalAccountsApply,
]
/**
 * Computed once, when the module loads, from the array as it stands then.
 */
export const screens = screensOfArea(families)
