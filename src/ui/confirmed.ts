import { showConfirmDialog, type DialogOptions } from 'vant'
import 'vant/es/dialog/style'

/** Puts a question to the user; closing it is no consent. */
export const confirmed = (question: DialogOptions): Promise<boolean> =>
  showConfirmDialog(question).then(
    () => true,
    () => false,
  )
