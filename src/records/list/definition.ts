import type { Component } from 'vue'
import type { Api } from '@/server/request'
import type { Cell, Place, Row, RowAction, Source, Target } from '../types'

export interface ListHandle extends Place {
  /** Asks for the first page again, without a keyword. */
  reload(): Promise<void>
}

export interface ListDefinition {
  load: Api
  /** Sent with every request; a function is asked once, before the first page. */
  filter?: Row | (() => Promise<Row>)
  /** The field that takes the keyword; without it there is no search. */
  search?: string
  placeholder?: string
  /** The last word on a request whose body differs from page, size, keyword and filter. `shown` counts the rows on the screen. */
  request?: (body: Row, moment: 'first' | 'search' | 'refresh' | 'next', shown: number) => Row
  /** The screen keeps its own title, whatever the menu calls it. */
  ownTitle?: boolean
  title: Source
  lines: Cell[]
  /** The field of the flow state, shown as a badge. */
  state?: string
  /** What opens the row: the card (default), a button "详情", or nothing. */
  opens?: 'card' | 'button' | 'nothing'
  /** Where a row leads, when it isn't this family's details with the row's key. */
  target?: Target
  /** Where the card's title leads, when that is another place. */
  titleTarget?: Target
  canCreate?: boolean
  /** The rows that offer "编辑". */
  canChange?: (row: Row) => boolean
  actions?: RowAction<ListHandle>[]
  /** Stands above the cards: counters, filters. What it emits as `filter` joins every request. */
  above?: Component
  /** Several lists on one screen: the title of each, and where it differs from this one. */
  tabs?: [title: string, differences: Partial<ListDefinition>][]
}
