/*
 * Collects the ledgers of the area into one list and derives the screens from it. Ledgers with a
 * file of their own are named one by one, and the grouped modules are taken in whole.
 */
import { screensOfArea, type Family } from '@/records'
import * as acceptance from './acceptance'
import * as bidding from './bidding'
import * as changes from './changes'
import { ContractAccount } from './ContractAccount'
import * as design from './design'
import { EvaluateAccount } from './EvaluateAccount'
import { GuaranteeLetterAccount } from './GuaranteeLetterAccount'
import * as maintenance from './maintenance'
import * as payments from './PayAccount'
import { ProjectAccount } from './ProjectAccount'

/**
 * Every value exported by a grouped module lands in this list, so those modules must export
 * nothing but families. A module namespace lists its exports by name in alphabetical order, so the
 * order of declaration in a group has no effect here.
 */
export const families: Family[] = [
  ProjectAccount,
  ContractAccount,
  GuaranteeLetterAccount,
  EvaluateAccount,
  ...[payments, design, bidding, maintenance, changes, acceptance].flatMap((group) => Object.values(group)),
]
/**
 * Derived from `families`, so a ledger missing from that list gets no screens here.
 */
export const screens = screensOfArea(families)
