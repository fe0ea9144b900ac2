import { ref, shallowRef, triggerRef } from 'vue'
import type { Moment, Paged } from '@/ui/paged'
import { problemOf } from './errors'
import { rowsOf } from './request'

export interface PageRequest {
  page: number
  size: number
  /** The search keyword. It is undefined for the first load and for a refresh. */
  keyword?: string
  moment: Moment
}

/**
 * Loads rows page by page, until a page is empty. With the id field as `key`, a row that has moved on to the next page
 * meanwhile isn't shown twice.
 */
export function usePaged<Row = any>(
  ask: (request: PageRequest) => Promise<Row[] | null | undefined>,
  size = 10,
  key?: keyof Row,
): Paged<Row> {
  const rows = shallowRef<Row[]>([])
  const waiting = ref<Moment | ''>('first')
  const ended = ref(false)
  const failed = ref('')
  const outdated = ref('')
  const text = ref('')
  /** The page and keyword of the rows shown. A failed or outdated response doesn't change them. */
  let shown = { page: 0, keyword: '' }
  let turn = 0
  let again: () => Promise<void>

  async function load(moment: Moment, page = 1, keyword = '') {
    const mine = ++turn
    again = () => load(moment, page, keyword)
    waiting.value = moment
    failed.value = ''
    if (moment !== 'next') outdated.value = ''
    try {
      const sent = moment === 'search' || moment === 'next' ? { keyword } : {}
      let more = await rowsOf(ask({ page, size, ...sent, moment }))
      if (mine !== turn) return
      if (moment === 'next') {
        const known = key && new Set(rows.value.map((row) => row[key]))
        if (known) more = more.filter((row) => !known.has(row[key]))
        rows.value.push(...more)
        triggerRef(rows)
      } else rows.value = more
      shown = { page, keyword }
      ended.value = moment === 'next' && more.length === 0
    } catch (error) {
      if (mine !== turn) return
      if (moment === 'refresh' && rows.value.length) outdated.value = problemOf(error)
      else failed.value = problemOf(error)
      // The old rows would look like the result of the new search.
      if (moment === 'first' || moment === 'search') rows.value = []
    } finally {
      if (mine === turn) waiting.value = ''
    }
  }

  return {
    rows,
    text,
    waiting,
    ended,
    failed,
    outdated,
    size,
    first: () => load('first'),
    search: () => load('search', 1, text.value),
    refresh: () => {
      text.value = ''
      return load('refresh')
    },
    next: async () => {
      if (!waiting.value && rows.value.length) await load('next', shown.page + 1, shown.keyword)
    },
    retry: () => again(),
  }
}
