import type { Ref, ShallowRef } from 'vue'

export type Moment = 'first' | 'search' | 'refresh' | 'next'

/** Rows that come page by page, as a list draws them. */
export interface Paged<Row = any> {
  rows: ShallowRef<Row[]>
  /** The text in the search bar; the rows follow it only when it is searched for. */
  text: Ref<string>
  waiting: Ref<Moment | ''>
  ended: Ref<boolean>
  failed: Ref<string>
  size: number
  first(): Promise<void>
  search(): Promise<void>
  refresh(): Promise<void>
  next(): Promise<void>
  /** Asks once more for what failed. */
  retry(): Promise<void>
}
