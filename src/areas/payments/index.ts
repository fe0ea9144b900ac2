/*
 * Gathers the payment families and builds the area's screens from them, so a family missing from
 * the array gets no screen here.
 */
import { screensOfArea } from '@/records'
import { AwardTicket } from './AwardTicket'
import { Claim, Counterclaim } from './Claim'
import { AdvancePay, ContractPay, ProgressPay, RetentionPay, SettlementPay } from './ContractPay'
import { ProjectPay } from './ProjectPay'

export const families = [
  ContractPay,
  AdvancePay,
  ProgressPay,
  SettlementPay,
  RetentionPay,
  ProjectPay,
  Claim,
  Counterclaim,
  AwardTicket,
]
export const screens = screensOfArea(families)
