import type { Ref, ShallowRef } from 'vue'

export type Moment = 'first' | 'search' | 'refresh' | 'next'

/** The state of a list that loads page by page. `usePaged` makes it, and `PagedList` draws it. */
export interface Paged<Row = any> {
  rows: ShallowRef<Row[]>
  /** The text in the search bar. It takes effect only at `search`. */
  text: Ref<string>
  /** What the last search was for, also after the search bar was emptied. `PagedList` sets it. */
  soughtFor?: string
  /** The rows shown are those of a search. */
  searched: Ref<boolean>
  waiting: Ref<Moment | ''>
  ended: Ref<boolean>
  failed: Ref<string>
  /** Why the last refresh failed, while the rows from before it are still shown. */
  renewFault: Ref<string>
  /** The last page came full, so more rows may follow. */
  full: Ref<boolean>
  /**
   * The number of rows down to the lower edge of the screen, or 0 at the top. `PagedList` sets it. A list that is loaded
   * again comes back with as many.
   */
  reach: () => number
  first(): Promise<void>
  search(): Promise<void>
  refresh(): Promise<void>
  next(): Promise<void>
  /** Loads the list again, with the search and filters that it was last asked for. */
  renew(): Promise<void>
  /** Repeats the request that failed. */
  retry(): Promise<void>
}
