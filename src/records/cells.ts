import type { CardLine } from '@/ui/CardLines.vue'
import { flowState, text } from './formats'
import type { Piece } from './details/definition'
import type { Cell, Env, FlowProject, Label, Row, RowAction, Shown, Source } from './types'

export const valueOf = (source: Source, row: Row, env: Env, place = 0): unknown =>
  typeof source === 'string' ? row[source] : source(row, env, place)

export const labelOf = (label: Label, row: Row, env: Env) => (typeof label === 'string' ? label : label(row, env))

/** What a person reads of a value that stands without a label. */
export const plainOf = (source: Source, row: Row, env: Env, place?: number) =>
  text(valueOf(source, row, env, place), row, env) as string

export const shownOf = ([, source, format = text]: Cell, row: Row, env: Env, place?: number) =>
  format(valueOf(source, row, env, place), row, env)

export const isShown = (piece: Piece | Shown, row: Row, env: Env) =>
  (Array.isArray(piece) ? piece[3] : piece)?.show?.(row, env) ?? true

export const actionsFor = <On>(row: Row, actions: RowAction<On>[] = []) =>
  actions.filter(({ show }) => show?.(row) ?? true)

/** The lines of a card; `place` is that of its row among the entries of a nested list. */
export const linesOf = (cells: Cell[], row: Row, env: Env, place?: number): CardLine[] =>
  cells
    .filter((cell) => isShown(cell, row, env))
    .map((cell) => ({
      label: labelOf(cell[0], row, env),
      value: shownOf(cell, row, env, place),
      amount: cell[2]?.amount,
      long: cell[3]?.long,
      state: cell[2] === flowState ? valueOf(cell[1], row, env) : undefined,
    }))

export const projectOf = (source: FlowProject, record: Row) => {
  if (typeof source === 'function') return source(record)
  return source === 'ALL' || source === '' ? source : record[source]
}
