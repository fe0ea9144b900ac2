import type { Described } from '@/server/entered'
import type { CardLine } from '@/ui/CardLines.vue'
import { withoutColon } from '@/ui/label'
import type { ShownText } from '@/workflow/reading'
import { isShown, labelOf, linesOf, plainOf, shownOf, titleOf, valueOf } from '../cells'
import { allPieces } from '../family'
import type { Cell, Env, Label, Row } from '../types'
import type { Cards, Piece } from './definition'

const wordsOf = (html: string) => new DOMParser().parseFromString(html, 'text/html').body.textContent ?? ''

const textOfLine = ({ label, value, and }: CardLine): string => label + value + (and ? textOfLine(and) : '')

const wholeLines = (cells: Cell[], row: Row, env: Env) =>
  linesOf(cells, row, env).flatMap((line) => (line.value === '' ? [] : textOfLine(line)))

function textOfCell(cell: Cell, row: Row, env: Env): ShownText {
  const { and } = cell[3] ?? {}
  return [labelOf(cell[0], row, env), shownOf(cell, row, env) + wholeLines(and ? [and] : [], row, env).join('')]
}

/** A running number is no name: it changes with the list's order. */
const isNumber = ({ title }: Cards) => typeof title === 'function' && title.length > 2

const nameOf = (cards: Cards, row: Row, env: Env) =>
  [cards.heading, !isNumber(cards) && titleOf(cards, row, env)].filter(Boolean).join(' ')

const textOfRow = (cards: Cards, row: Row, env: Env) => wholeLines(cards.lines, row, env).join('，')

function textsOfCards(cards: Cards, record: Row, env: Env): ShownText[] {
  const rows = !cards.load && cards.rows && valueOf(cards.rows, record, env)
  return Array.isArray(rows) ? rows.map((row) => [nameOf(cards, row, env), textOfRow(cards, row, env)]) : []
}

/** What details show of the record itself. Files and whatever is loaded besides are left out. */
export const textsOf = (pieces: Piece[], record: Row, env: Env): ShownText[] =>
  pieces
    .filter((piece) => isShown(piece, record, env))
    .flatMap((piece): ShownText[] => {
      if (Array.isArray(piece)) return [textOfCell(piece, record, env)]
      if (piece.kind === 'section') return textsOf(piece.pieces, record, env)
      if (piece.kind === 'made') return textsOf(piece.pieces(record, env), record, env)
      if (piece.kind === 'cards') return textsOfCards(piece, record, env)
      if (piece.kind === 'html') return [[piece.label ?? '内容', wordsOf(plainOf(piece.value, record, env))]]
      const parts = piece.kind === 'panels' ? piece.panels : piece.kind === 'tabs' ? piece.tabs : []
      return parts.filter((part) => isShown(part, record, env)).flatMap((part) => textsOfPart(part, record, env))
    })

/** Several parts may have lines of the same label, such as the months of a plan. */
const textsOfPart = ({ title, pieces }: { title: Label; pieces: Piece[] }, record: Row, env: Env) =>
  textsOf(pieces, record, env).map(([label, text]): ShownText => [`${labelOf(title, record, env)} ${label}`, text])

/** Names what two people have changed in the words of the details. */
export const describedBy =
  (pieces: Piece[], env: Env): Described =>
  ({ path: [list, member = list], line, mine, theirs }) => {
    const all = allPieces(pieces)
    const cards = all.find((piece): piece is Cards => 'rows' in piece && piece.rows === list && piece.lines.length > 0)
    if (cards && member === list) {
      const [own, other] = [mine, theirs].map((row) => (row ? textOfRow(cards, row, env) : '已删除'))
      return { name: nameOf(cards, line!, env), mine: own!, theirs: other! }
    }
    const cell = (cards?.lines ?? all).find((piece): piece is Cell => Array.isArray(piece) && piece[1] === member)
    if (!cell) return { name: '', mine: '', theirs: '' }
    const [own, other] = [mine, theirs].map((value) => String(shownOf(cell, { ...line, [member!]: value }, env)))
    const name = [cards && nameOf(cards, line!, env), withoutColon(labelOf(cell[0], line ?? {}, env))]
    return { name: name.filter(Boolean).join(' '), mine: own!, theirs: other! }
  }
