import { ref, shallowRef } from 'vue'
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

/** What the pages of a list have in common. It is fixed when the first of them is asked for. */
export interface Series {
  began: Exclude<Moment, 'next'>
  keyword: string
  /** For further filters. Whoever asks for the first page keeps them here, and finds them again at the later ones. */
  filters?: Record<string, unknown>
}

/**
 * Loads rows page by page, until a page is empty. With the id field as `key`, a row that has moved on to the next page
 * meanwhile isn't shown twice. `ask` also gets the number of rows before its page.
 */
export function usePaged<Row = any>(
  ask: (request: PageRequest, series: Series, before: number) => Promise<Row[] | null | undefined>,
  size = 10,
  key?: keyof Row,
): Paged<Row> {
  const rows = shallowRef<Row[]>([])
  const waiting = ref<Moment | ''>('first')
  const ended = ref(false)
  const failed = ref('')
  const outdated = ref('')
  const text = ref('')
  const searched = ref(false)
  /** The last page of the rows shown, and their series. A failed or outdated response doesn't change them. */
  let shown: { page: number; series: Series } = { page: 0, series: { began: 'first', keyword: '' } }
  let turn = 0
  let again = async () => {}

  /** Gives the rows `before` this page together with its own. */
  async function extend(before: Row[], page: number, series: Series) {
    const moment = page === 1 ? series.began : 'next'
    const sent = moment === 'search' || moment === 'next' ? { keyword: series.keyword } : {}
    const more = await rowsOf(ask({ page, size, ...sent, moment }, series, before.length))
    const known = key && new Set(before.map((row) => row[key]))
    return [...before, ...(known ? more.filter((row) => !known.has(row[key])) : more)]
  }

  /** The page to which the user has scrolled. The list that takes a search's place begins at its top. */
  const pageInView = (series: Series) =>
    searched.value && series !== shown.series ? 1 : Math.min(shown.page, Math.ceil(paged.reach() / size))

  async function load(moment: Moment, first: number, series: Series) {
    const mine = ++turn
    again = () => load(moment, first, series)
    waiting.value = moment
    failed.value = ''
    if (moment !== 'next') outdated.value = ''
    try {
      let page = first
      let all = await extend(moment === 'next' ? rows.value : [], page, series)
      while (moment === 'refresh' && mine === turn && all.length === page * size && page < pageInView(series))
        all = await extend(all, ++page, series)
      if (mine !== turn) return
      ended.value = moment === 'next' && all.length === rows.value.length
      rows.value = all
      searched.value = series.began === 'search'
      shown = { page, series }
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

  const begin = (began: Series['began'], keyword = '') => load(began, 1, { began, keyword })

  const paged: Paged<Row> = {
    rows,
    text,
    searched,
    waiting,
    ended,
    failed,
    outdated,
    size,
    reach: () => rows.value.length,
    first: () => begin('first'),
    search: () => begin('search', text.value),
    refresh: () => {
      text.value = ''
      return begin('refresh')
    },
    next: async () => {
      if (!waiting.value && rows.value.length) await load('next', shown.page + 1, shown.series)
    },
    renew: () => {
      const complete = rows.value.length && (!waiting.value || waiting.value === 'next')
      return complete ? load('refresh', 1, shown.series) : again()
    },
    retry: () => again(),
  }
  return paged
}
