import { showConfirmDialog, type DialogOptions } from 'vant'
import 'vant/es/dialog/style'

let last: Promise<unknown> = Promise.resolve()

/**
 * Puts a question to the user; closing it is no consent. The kit has only one dialog, and a question that another one
 * replaced would never be answered, so each waits for its turn.
 */
export function confirmed(question: DialogOptions): Promise<boolean> {
  const answer = last
    .then(() => showConfirmDialog(question))
    .then(
      () => true,
      () => false,
    )
  return (last = answer)
}
