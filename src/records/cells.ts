import type { CardLine } from '@/ui/CardLines.vue'
import { press } from '@/ui/press'
import { flowState, text } from './formats'
import { follow } from './place'
import type { CardDefinition } from './cards/definition'
import type { Piece } from './details/definition'
import type { Cell, Env, FlowProject, Label, Place, Row, RowAction, Shown, Source } from './types'

export const valueOf = (source: Source, row: Row, env: Env, index = 0): unknown =>
  typeof source === 'string' ? row[source] : source(row, env, index)

export const labelOf = (label: Label, row: Row, env: Env) => (typeof label === 'string' ? label : label(row, env))

/** A value as plain text; empty for null, undefined, 0 and false. */
export const plainOf = (source: Source, row: Row, env: Env, index?: number) =>
  text(valueOf(source, row, env, index), row, env) as string

export const shownOf = ([, source, format = text]: Cell, row: Row, env: Env, index?: number) =>
  format(valueOf(source, row, env, index), row, env)

export const titleOf = ({ title, titleFormat }: CardDefinition, row: Row, env: Env, index?: number) =>
  title && String(shownOf(['', title, titleFormat], row, env, index))

export const isShown = (piece: Piece | Shown, row: Row, env: Env) =>
  (Array.isArray(piece) ? piece[3] : piece)?.show?.(row, env) ?? true

export const actionsFor = (row: Row, on: Place, actions: RowAction[] = []) =>
  actions.filter(({ show }) => show?.(row, on) ?? true)

/** The lines of a card. `index` is the row's index in a nested list. Without `on`, no line is a link. */
export const linesOf = (cells: Cell[], row: Row, env: Env, index?: number, on?: Place): CardLine[] =>
  cells
    .filter((cell) => isShown(cell, row, env))
    .map((cell) => {
      const [label, source, format, { long, wide, link, badge, and } = {}] = cell
      const way = on && link?.(row, on)
      return {
        label: labelOf(label, row, env),
        value: shownOf(cell, row, env, index),
        amount: format?.amount,
        long,
        wide,
        and: and && linesOf([and], row, env, index)[0],
        state: badge || format?.tone || format === flowState ? (valueOf(source, row, env, index) ?? null) : undefined,
        tone: typeof badge === 'function' ? badge(row) : format?.tone?.(valueOf(source, row, env, index)),
        press: way ? (event) => press(event, () => follow(way, on)) : undefined,
      }
    })

export const projectOf = (source: FlowProject, record: Row) => {
  if (typeof source === 'function') return source(record)
  return source === 'ALL' || source === '' ? source : record[source]
}
