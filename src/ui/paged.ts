import type { Ref, ShallowRef } from 'vue'

export type Moment = 'first' | 'search' | 'refresh' | 'next'

/** The state of a list that loads page by page. `usePaged` makes it, and `PagedList` draws it. */
export interface Paged<Row = any> {
  rows: ShallowRef<Row[]>
  /** The text in the search bar. It takes effect only at `search`. */
  text: Ref<string>
  waiting: Ref<Moment | ''>
  ended: Ref<boolean>
  failed: Ref<string>
  /** Why the last refresh failed, while the rows from before it are still shown. */
  outdated: Ref<string>
  size: number
  first(): Promise<void>
  search(): Promise<void>
  refresh(): Promise<void>
  next(): Promise<void>
  /** Repeats the request that failed. */
  retry(): Promise<void>
}
