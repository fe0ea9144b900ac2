import type { Component } from 'vue'
import type { Series } from '@/server/paged'
import type { Api } from '@/server/request'
import type { Moment } from '@/ui/paged'
import type { CardDefinition, CountersDefinition } from '../cards/definition'
import type { Env, Place, Row, Source } from '../types'

/** A choice above the cards. Its value is sent as `field` in every request, and cards find it in `on.chosen`. */
export interface RadioFilter {
  label?: string
  field: string
  options: [title: string, value: unknown][]
  /** The value chosen at first; by default the first option's. */
  initial?: unknown
}

export interface ListDefinition extends CardDefinition {
  /** The screen's file name; "index" by default. */
  file?: string
  load: Api
  /** Sent with every request, such as `{ conApprovalState: 7 }`. A function is called once, before the first page. */
  filter?: Row | ((query: Env['query'], env: Env) => Row | Promise<Row>)
  /** The request's field for the keyword, such as 'pName'. Without it there is no search bar. */
  search?: string
  /** For an endpoint that can't search and has no pages: the client filters the rows by their field `search`. */
  sifted?: boolean
  placeholder?: string
  /** Rows per page; 10 by default. */
  size?: number
  /** 'none': all rows come at once, and neither page nor size is sent. 'first': only the first page is asked for. */
  paging?: 'none' | 'first'
  /** The rows' id field, if a request may bring more rows than its page. Later pages then don't repeat them. */
  distinct?: string
  /** For an endpoint with other names for `page` and `size`, or whose rows are nested: `{ rows: 'archive' }`. */
  dialect?: { page?: string; size?: string; rows?: string }
  /**
   * Changes the body just before it is sent; see `requests.ts`. A next page continues the rows on the screen: `began` is
   * the moment of their first page, and `shown` is their number.
   */
  request?: (body: Row, moment: Moment, rows: { began: Series['began']; shown: number }) => Row
  /** Keeps the title from the route table, instead of the function's name in the menu. */
  ownTitle?: boolean
  /** Added to the menu's name in the screen's title. */
  titleEnd?: string
  title: Source
  /** The text for an empty list; "暂无数据" by default. */
  empty?: string
  canCreate?: boolean
  /** Which rows get an "编辑" button, which opens the change form. */
  canChange?: (row: Row) => boolean
  /** Further buttons in the bar at the bottom. */
  buttons?: { label: string; run: (on: Place) => unknown }[]
  radio?: RadioFilter
  /** Tiles with counts above the cards. They are loaded again only when the user comes back from a change. */
  counters?: CountersDefinition
  /**
   * A component above the cards, which gets the list's `Place` as the prop `list`. It may emit `filter` with fields to
   * send instead of the keyword. They apply until the next search or pull-down.
   */
  above?: Component
  /** Several lists on one screen. Each tab has a title and its own options: `['已完成', { filter: { state: 1 } }]`. */
  tabs?: [title: string, differences: Partial<ListDefinition>][]
  /** Every press on a tab, even the open one, reloads its first page. Otherwise a tab keeps its rows and keyword. */
  tabsAnew?: boolean
}
