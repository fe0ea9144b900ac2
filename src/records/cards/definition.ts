import type { Component } from 'vue'
import type { Api } from '@/server/request'
import type { Tone } from '@/ui/tone'
import type { ListDefinition } from '../list/definition'
import type { Cell, Env, Format, Row, RowAction, Source, Target } from '../types'

/** A row's card: what it shows and what a press does. Lists and the `cards` of details both use it. */
export interface CardDefinition {
  /** Shown in grey before the title, such as "任务名称：". */
  label?: string
  title?: Source
  titleFormat?: Format
  lines: Cell[]
  /** A component below the lines. It gets the props `row`, `env` and `on`. */
  component?: Component
  /** A component above the lines, with the same props. */
  lead?: Component
  /** The field that holds the flow state, such as 'dcState'. It is shown as a badge beside the title. */
  state?: string
  /** A badge for another value or format, instead of `state`: `['cState', usable]`. */
  badge?: [value: Source, format?: Format]
  /** What the user presses to open `target`. The default is 'card', and 'nothing' for the cards of a tree. */
  opens?: 'card' | 'button' | 'nothing'
  /** The button's text with `opens: 'button'`; "详情" by default. */
  button?: string
  /** The screen that the row opens. In a list, the default is the family's details. */
  target?: Target
  /** Makes the card's title a link to another screen. */
  titleTarget?: Target
  actions?: RowAction[]
  /** Makes the rows the top level of a tree. A press on a card then opens its children. */
  below?: Levels
}

/**
 * A tree that is shown one level per screen. Give `children` if the whole tree comes in one response, or `filter` if
 * each level needs a request.
 */
export interface Levels {
  /** The file name of the screen that shows a level, such as 'nextPage'. The engine adds it to the family. */
  screen: string
  /** The field that holds a node's children. */
  children?: string
  /** The filter that loads a node's children from the list's endpoint: `(node) => ({ parentId: node.qstId })`. */
  filter?: (node: Row, query: Env['query']) => Row
  /**
   * If set, even to `{}`, it is sent together with `filter` before a level opens. A node without rows is a leaf.
   */
  probe?: Row
  /** The query key that carries the node; default "str". The rest of the query is passed on. */
  as?: string
  /** Whether a node has a level below it. By default, whether it has `children`; with `filter`, always. */
  leadsOn?: (node: Row) => boolean
  /** For a press on a leaf: the toast to show instead of "没有下级", or a function to run. */
  leaf?: string | (() => unknown)
  /** Every level takes the list's name in the menu as its title. */
  named?: boolean
  /** List options for the lower levels. By default they have no `search`, `radio`, `counters`, `above` or "新建". */
  differences?: Partial<ListDefinition>
}

/** A further request that a screen makes besides the one for its record or rows. */
export interface SecondCall {
  load: Api
  /** Builds the body; undefined skips the request. For the counters above a list, `record` is empty. */
  request?: (record: Row, env: Env) => Row | undefined
}

export type Tile = [label: string, count: Source, tone?: Tone]

/** Tiles with counts. The counts are fields of the response to `load`, or of the record if there is no `load`. */
export interface CountersDefinition extends Partial<SecondCall> {
  tiles: Tile[]
  /** Shown after each count, such as "个". */
  unit?: string
  /** Shown for a count that is missing; "0" by default. */
  missing?: string
}
