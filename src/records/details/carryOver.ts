import type { Row } from '../types'

/**
 * Puts what was entered on the details into the record as they have loaded it again. `stored` is the record before that
 * input: a member that has changed on the server since then keeps its new value.
 */
export function carryOver(members: string[], entered: Row, stored: Row, record: Row) {
  for (const member of members)
    if (JSON.stringify(record[member]) === JSON.stringify(stored[member])) record[member] = entered[member]
}
