import { usePaged } from '@/server/paged'
import type { Paged } from '@/ui/paged'
import type { AskedEnv } from '../env'
import type { Row } from '../types'
import type { ListDefinition } from './definition'

/** A list's rows and filters. */
export interface ListState {
  env: AskedEnv
  chosen: Row
  paged: Paged<Row>
}

/** What `TabbedList` keeps of a tab's list. An outdated one is loaded again when its tab is opened. */
export interface KeptList {
  state?: ListState
  outdated?: boolean
}

/** Removes all chosen filters except the radio's. */
export function dropFilters({ radio }: ListDefinition, chosen: Row) {
  for (const field in chosen) if (field !== radio?.field) delete chosen[field]
}

/** Loads a list's rows as its definition says. `chosen` holds the values of the filters above the cards. */
export function useRows(list: ListDefinition, env: AskedEnv, chosen: Row): Paged<Row> {
  const names = { page: 'page', size: 'size', ...list.dialect }
  let filter: Row | undefined

  const paged: Paged<Row> = usePaged<Row>(
    async ({ page, size, keyword, moment }, series, shown) => {
      void env.complete()
      if (moment === 'search' || moment === 'refresh') dropFilters(list, chosen)
      series.filters ??= { ...chosen }
      filter ??= typeof list.filter === 'function' ? await list.filter(env.query, env) : (list.filter ?? {})
      const paging = list.paging === 'none' ? {} : { [names.page]: page, [names.size]: size }
      const searched = list.search && !list.sifted && keyword !== undefined ? { [list.search]: keyword } : {}
      const body = { ...paging, ...filter, ...searched, ...series.filters }
      const answer = await list.load(list.request?.(body, moment, { began: series.began, shown }) ?? body)
      const rows = names.rows ? answer?.[names.rows] : answer
      const hit = (row: Row) => String(row[list.search!] ?? '').includes(keyword!.trim())
      return list.sifted && keyword && Array.isArray(rows) ? rows.filter(hit) : rows
    },
    list.size,
    list.distinct,
  )

  return list.paging ? { ...paged, next: async () => {} } : paged
}
