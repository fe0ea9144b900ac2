import type { CardLine } from '@/ui/DataCard.vue'
import { flowState, text } from './formats'
import type { Cell, Env, Row, RowAction } from './types'

export const valueOf = (source: Cell[1], row: Row, env: Env, place = 0): unknown =>
  typeof source === 'string' ? row[source] : source(row, env, place)

export const labelOf = ([label]: Cell, row: Row, env: Env) => (typeof label === 'string' ? label : label(row, env))

export const shownOf = ([, source, format = text]: Cell, row: Row, env: Env) => format(valueOf(source, row, env), row, env)

export const isShown = (cell: Cell, row: Row, env: Env) => cell[3]?.show?.(row, env) ?? true

export const actionsFor = <On>(row: Row, actions: RowAction<On>[] = []) => actions.filter(({ show }) => show?.(row) ?? true)

/** The lines of a card. */
export const linesOf = (cells: Cell[], row: Row, env: Env): CardLine[] =>
  cells
    .filter((cell) => isShown(cell, row, env))
    .map((cell) => ({
      label: labelOf(cell, row, env),
      value: shownOf(cell, row, env),
      amount: cell[2]?.amount,
      long: cell[3]?.long,
      state: cell[2] === flowState ? valueOf(cell[1], row, env) : undefined,
    }))
