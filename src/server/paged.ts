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

/** How many pages are asked for side by side. A browser holds further calls to the same server back. */
const abreast = 6

/**
 * Loads rows page by page, until a page brings nothing new. With the id field as `key`, a row of any earlier page isn't
 * shown twice. `ask` also gets the number of rows before its page.
 */
export function usePaged<Row = any>(
  ask: (request: PageRequest, series: Series, before: number) => Promise<Row[] | null | undefined>,
  size = 10,
  key?: keyof Row,
): Paged<Row> {
  const rows = shallowRef<Row[]>([])
  const waiting = ref<Moment | ''>('first')
  const ended = ref(false)
  const full = ref(false)
  const failed = ref('')
  const renewFault = ref('')
  const text = ref('')
  const searched = ref(false)
  /** The last page of the rows shown, and their series. A failed or outdated response doesn't change them. */
  let shown: { page: number; series: Series } = { page: 0, series: { began: 'first', keyword: '' } }
  /** The series whose first page was asked for last, even if that failed. */
  let latest = shown.series
  let turn = 0
  let again = async () => {}
  /** The user has reached the end of the rows while they were loaded again. */
  let nextWanted = false

  function read(page: number, series: Series, before: number): Promise<Row[]> {
    const moment = page === 1 ? series.began : 'next'
    const sent = moment === 'search' || moment === 'next' ? { keyword: series.keyword } : {}
    return rowsOf(ask({ page, size, ...sent, moment }, series, before))
  }

  /** A row comes again if the server ignores `page`, or if a record filed meanwhile has moved it to the next page. */
  function join(before: Row[], more: Row[]) {
    if (!before.length) return more
    const recent = new Set(before.slice(-more.length).map((row) => JSON.stringify(row)))
    const known = key && new Set(before.map((row) => row[key]))
    return [...before, ...more.filter((row) => !recent.has(JSON.stringify(row)) && !known?.has(row[key!]))]
  }

  /** The page to which the user has scrolled. The list that takes a search's place begins at its top. */
  const pageInView = (series: Series) =>
    searched.value && series !== shown.series ? 1 : Math.min(shown.page, Math.ceil(paged.reach() / size))

  /**
   * Loads the pages again down to the user's place. The first one tells whether the list comes in pages at all; the
   * others follow side by side. A page that isn't full is the last one.
   */
  async function readAgain(series: Series, mine: number) {
    let page = 1
    let last = await read(page, series, 0)
    let all = join([], last)
    while (mine === turn && last.length === size && page < pageInView(series)) {
      const count = Math.min(pageInView(series) - page, abreast)
      const pages = Array.from({ length: count }, (_, index) => read(page + 1 + index, series, (page + index) * size))
      for (const more of await Promise.all(pages)) {
        if (last.length !== size) break
        page++
        all = join(all, (last = more))
      }
    }
    return { page, last, all }
  }

  async function readOne(page: number, series: Series) {
    const last = await read(page, series, page === 1 ? 0 : rows.value.length)
    return { page, last, all: join(page === 1 ? [] : rows.value, last) }
  }

  async function load(moment: Moment, first: number, series: Series) {
    const mine = ++turn
    if (first === 1) latest = series
    again = () => load(moment, first, series)
    nextWanted = moment === 'refresh' && (nextWanted || waiting.value === 'next')
    waiting.value = moment
    failed.value = ''
    if (moment !== 'next') renewFault.value = ''
    try {
      const { page, last, all } = await (moment === 'refresh' ? readAgain(series, mine) : readOne(first, series))
      if (mine !== turn) return
      ended.value = moment === 'next' && all.length === rows.value.length
      full.value = last.length >= size
      rows.value = all
      searched.value = series.began === 'search'
      shown = { page, series }
    } catch (error) {
      if (mine !== turn) return
      if (moment === 'refresh' && rows.value.length) renewFault.value = problemOf(error)
      else failed.value = problemOf(error)
      // The old rows would look like the result of the new search.
      if (moment === 'first' || moment === 'search') rows.value = []
    } finally {
      if (mine === turn) waiting.value = ''
    }
    if (mine === turn && nextWanted) void paged.next()
  }

  const begin = (began: Series['began'], keyword = '') => load(began, 1, { began, keyword })

  const paged: Paged<Row> = {
    rows,
    text,
    searched,
    waiting,
    ended,
    full,
    failed,
    renewFault,
    reach: () => rows.value.length,
    first: () => begin('first'),
    search: () => begin('search', text.value),
    refresh: () => {
      text.value = ''
      return begin('refresh')
    },
    next: async () => {
      nextWanted = waiting.value === 'refresh'
      if (!waiting.value && rows.value.length) await load('next', shown.page + 1, shown.series)
    },
    renew: () => {
      const complete = rows.value.length && (!waiting.value || waiting.value === 'next')
      return complete ? load('refresh', 1, latest) : again()
    },
    retry: () => again(),
  }
  return paged
}
