import { perAccount } from './account'
import { heldNow, isLate, type Known, type Shape } from './entered'

type Row = Record<string, any>

interface Saved {
  known: Known
  shape?: Shape
}

/** The records that the user has saved last, by their subject: the name of their id, with the id. */
const saves = perAccount(() => new Map<string, Saved>())

export const rememberSave = (subject: string, known: Known, shape?: Shape) =>
  void saves().set(subject, { known, shape })

/** What is known of a record, as long as answers may be older than the user's own save of it. */
export function savedLately(subject: string): Saved | undefined {
  const saved = saves().get(subject)
  if (saved && isLate(saved.known)) return saved
  saves().delete(subject)
}

/** A record that was read, as the user has saved it if the answer is older than that. */
export function upToDate(subject: string, answer: Row): Row {
  const { known, shape } = savedLately(subject) ?? {}
  return known ? heldNow(known, answer, shape) : answer
}
