import { ref, shallowRef, triggerRef } from 'vue'
import { NoAnswer, Refusal } from '@/server/errors'
import type { ResponseEnvelope } from '@/server/request'

export type Moment = 'first' | 'search' | 'refresh' | 'next'

export interface PageRequest {
  page: number
  size: number
  /** What the rows shown were searched with; absent where no search is sent. */
  keyword?: string
  moment: Moment
}

/**
 * Rows that come page by page. The end is known only from an empty page.
 * With a key, a row that moved on to the next page meanwhile isn't shown twice.
 */
export function usePaged<Row = any>(ask: (request: PageRequest) => Promise<ResponseEnvelope<Row[]>>, size = 10, key?: keyof Row) {
  const rows = shallowRef<Row[]>([])
  const waiting = ref<Moment | ''>('first')
  const ended = ref(false)
  const failed = ref('')
  /** The text in the search bar; the rows follow it only when it is searched for. */
  const text = ref('')
  let keyword = ''
  let page = 1
  let turn = 0

  async function load(moment: Moment) {
    const mine = ++turn
    waiting.value = moment
    failed.value = ''
    try {
      const sent = moment === 'search' || moment === 'next' ? { keyword } : {}
      const answer = await ask({ page, size, ...sent, moment })
      if (mine !== turn) return
      if (answer?.success === false) throw new Refusal(answer.message || '加载失败')
      let more = Array.isArray(answer?.data) ? answer.data : []
      if (moment === 'next') {
        const shown = key && new Set(rows.value.map((row) => row[key]))
        if (shown) more = more.filter((row) => !shown.has(row[key]))
        rows.value.push(...more)
        triggerRef(rows)
      } else rows.value = more
      ended.value = moment === 'next' && more.length === 0
    } catch (error) {
      if (mine !== turn) return
      if (moment === 'next') page -= 1
      failed.value = error instanceof Refusal ? error.message : '加载失败'
      if (!(error instanceof NoAnswer)) throw error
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
    size,
    first: () => ((page = 1), (keyword = ''), load('first')),
    search: () => ((page = 1), (keyword = text.value), load('search')),
    refresh: () => ((page = 1), (keyword = text.value = ''), load('refresh')),
    next: async () => {
      if (waiting.value) return
      page += 1
      await load('next')
    },
  }
}

export type Paged<Row = any> = ReturnType<typeof usePaged<Row>>
