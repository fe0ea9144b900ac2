import { showConfirmDialog, type DialogOptions } from 'vant'
import 'vant/es/dialog/style'

let last: Promise<unknown> = Promise.resolve()

/**
 * Shows a confirm dialog, and gives true only if the user confirms. Questions are queued, because Vant has only one
 * dialog and a question that another replaced would never be answered.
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
