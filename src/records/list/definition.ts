import type { Component } from 'vue'
import type { Api } from '@/server/request'
import type { CardDefinition, CountersDefinition } from '../cards/definition'
import type { Env, Place, Row, Source } from '../types'

/** A choice above the cards. Its value joins every request, and stands in `chosen` of the cards' place. */
export interface RadioFilter {
  label?: string
  field: string
  options: [title: string, value: unknown][]
  /** The value chosen at first; by default the first option's. */
  initial?: unknown
}

export interface ListDefinition extends CardDefinition {
  /** File name of the screen, when it isn't "index". */
  file?: string
  load: Api
  /** Sent with every request; a function is asked once, before the first page. */
  filter?: Row | ((query: Env['query']) => Row | Promise<Row>)
  /** The field that takes the keyword; without it there is no search. */
  search?: string
  /** The endpoint can't search: the keyword isn't sent, and sifts the rows of a list without pages. */
  sifted?: boolean
  placeholder?: string
  /** Rows of a page; default 10. */
  size?: number
  /** 'none': all rows come at once, and neither page nor size is sent. 'first': only the first page is asked for. */
  paging?: 'none' | 'first'
  /** The member by which a row is known again, where a later page may bring what is shown already. */
  distinct?: string
  /** What the endpoint calls page and size, and the member of the answer's data that holds the rows. */
  dialect?: { page?: string; size?: string; rows?: string }
  /** The last word on a request whose body differs from page, size, keyword and filter. `shown` counts the rows on the screen. */
  request?: (body: Row, moment: 'first' | 'search' | 'refresh' | 'next', shown: number) => Row
  /** The screen keeps its own title, whatever the menu calls it. */
  ownTitle?: boolean
  /** Stands behind the query's name in the screen's title. */
  titleEnd?: string
  title: Source
  /** Says that there are no rows, in place of "暂无数据". */
  empty?: string
  canCreate?: boolean
  /** The rows that offer "编辑". */
  canChange?: (row: Row) => boolean
  /** Further buttons in the bar at the bottom. */
  buttons?: { label: string; run: (on: Place) => unknown }[]
  radio?: RadioFilter
  /** Tiles above the cards, read once. */
  counters?: CountersDefinition
  /** Anything else above the cards. It gets the place as `list`; what it emits as `filter` takes the keyword's place, until the next search or pull-down. */
  above?: Component
  /** Several lists on one screen: the title of each, and where it differs from this one. */
  tabs?: [title: string, differences: Partial<ListDefinition>][]
  /** Every press on a tab, the open one too, reads its first page anew. Otherwise a tab keeps its rows and keyword. */
  tabsAnew?: boolean
}
