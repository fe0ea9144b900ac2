import type { Component } from 'vue'
import type { Api } from '@/server/request'
import type { Tone } from '@/ui/tone'
import type { ListDefinition } from '../list/definition'
import type { Cell, Env, Format, Row, RowAction, Source, Target } from '../types'

/** How a row reads and where it leads, in a list and among the pieces of details alike. */
export interface CardDefinition {
  /** Stands quietly before the title. */
  label?: string
  title?: Source
  titleFormat?: Format
  lines: Cell[]
  /** Stands below the lines, with the properties `row`, `env` and `on`. */
  component?: Component
  /** The same above the lines. */
  lead?: Component
  /** The field of the flow state, shown as a badge. */
  state?: string
  /** The badge, where it isn't that field by the flow's dictionary: another value, or other names. */
  badge?: [value: Source, format?: Format]
  /** What opens the row: the card (default), a button, or nothing (default in a tree). */
  opens?: 'card' | 'button' | 'nothing'
  /** That button's text, when it isn't "详情". */
  button?: string
  /** Where a row leads; in a list by default to the family's details. */
  target?: Target
  /** Where the card's title leads, when that is another place. */
  titleTarget?: Target
  actions?: RowAction[]
  /** The rows are the top of a tree. */
  below?: Levels
}

/** A tree that is walked level by level, on a screen that opens itself. It comes whole (`children`) or by levels (`filter`). */
export interface Levels {
  /** File name of that screen. */
  screen: string
  /** The field that holds a node's children. */
  children?: string
  /** What the list's endpoint is asked for a node's children, in place of the list's own filter. */
  filter?: (node: Row, query: Env['query']) => Row
  /** Asks with this and the filter before the level opens, so that a leaf opens nothing. */
  probe?: Row
  /** The query key that carries the node; default "str". The rest of the query is passed on. */
  as?: string
  /** Whether a node has a level below it; by default, when it has children. */
  leadsOn?: (node: Row) => boolean
  /** What a leaf says in place of "没有下级", or does. */
  leaf?: string | (() => unknown)
  /** Every level has the menu's name as its title. */
  named?: boolean
  /** Where the lower levels differ from the top. By themselves they have no search, filter bar or counters. */
  differences?: Partial<ListDefinition>
}

/** A further question of a screen, beside that for its record or rows. */
export interface SecondCall {
  load: Api
  /** Its body; where that gives nothing, nothing is asked. Above a list the record is empty. */
  request?: (record: Row, env: Env) => Row | undefined
}

export type Tile = [label: string, count: Source, tone?: Tone]

/** Counts on tiles: of a call's answer, or without one of the record. */
export interface CountersDefinition extends Partial<SecondCall> {
  tiles: Tile[]
  /** Stands behind each count. */
  unit?: string
  /** What a count reads that the answer doesn't have. Default "0". */
  missing?: string
}
