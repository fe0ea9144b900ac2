/*
 * Checks which details screen a contract or a payment opens from its ledger, depending on its
 * type. Both tables run through `opened`, which calls the link with a sample row, confirms the
 * route and returns the last part of the path.
 */
import { expect, test } from 'vitest'
import { routes } from '@/navigation/route-table'
import type { Place, Row, Target } from '@/records'
import { ContractAccount } from './ContractAccount'
import { PayAccount } from './PayAccount'

/** The file name of the screen that a row opens. Also checks that the screen exists and is given only the id. */
function opened(target: Target, row: Row) {
  // Both ids are 5, so the same helper serves contracts and payments. The row is spread last and
  // supplies the type fields under test.
  const way = target({ conId: '5', payId: '5', ...row }, { title: '台账' } as Place)
  // A target that opens nothing gives no object. The result is handed back as it is, so a case can
  // expect undefined.
  if (typeof way !== 'object') return way
  // The query must equal the id alone. An extra defined parameter would fail the test even if the
  // path is right.
  expect([routes.has(way.path), way.query]).toEqual([true, { entityID: '5' }])
  return way.path.split('/').at(-1)
}

// Longer codes are covered beside the short ones: '0302' opens the same screen as '03'. Null and
// '99' lead to the general contract.
test.each([
  ['0102', 'ConstructionContractDetails'],
  ['02', 'CommodityContractDetails'],
  ['03', 'ServiceContractDetails'],
  ['04', 'ConstructionContractDetails'],
  ['05', 'AgentConstructionContractDetails'],
  ['0201', 'CommodityContractDetails'],
  ['0302', 'ServiceContractDetails'],
  ['0501', 'AgentConstructionContractDetails'],
  ['0701', 'GeneralContractDetails'],
  ['HT03', 'ServiceContractDetails'],
  ['99', 'GeneralContractDetails'],
  [null, 'GeneralContractDetails'],
])('the name of a contract of type %s leads to %s', (conType, screen) => {
  // The line is found by its field and not by its position, so the card can be reordered freely.
  // The link sits in the fourth element of the line.
  const [, , , options] = ContractAccount.list!.lines.find(([, field]) => field === 'conName')!
  expect(opened(options!.link!, { conType })).toBe(screen)
})

// Null, an empty string and undefined stand for a missing detail. The detail can decide the
// result: '02' without one opens the progress payment, but '02' with '0201' opens nothing.
test.each([
  ['01', null, 'AdvancePayDetails'],
  ['02', '', 'ProgressPayDetails'],
  ['03', undefined, 'SettlementPayDetails'],
  ['04', '0401', 'RetentionPayDetails'],
  ['ProjectPay', '01', 'ProjectPayDetails'],
  ['02', '0201', undefined],
  ['09', null, undefined],
])('a payment of type %s, in detail %s, leads to %s', (payType, payTypeDetailed, screen) => {
  expect(opened(PayAccount.list!.target!, { payType, payTypeDetailed })).toBe(screen)
})
