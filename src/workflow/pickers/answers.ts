import type { PageRequest } from '@/server/paged'
import { rowsOf } from '@/server/request'
import type { Asked, Choice } from './choices'

const portion = 40

/**
 * Asks for the rows of a choice. An answer that holds all rows at once is handed out in portions,
 * so that only what a person scrolls to is drawn.
 */
export function answersOf(choice: () => Choice, project: () => string | undefined) {
  let rest: any[] = []
  let whole = false
  let turn = 0

  const portionOf = (rows: any[]) => {
    rest = rows.slice(portion)
    return rows.slice(0, portion)
  }

  return async (asked: PageRequest): Promise<any[]> => {
    if (asked.moment === 'next' && whole) return portionOf(rest)
    const mine = ++turn
    const { load, request, paged } = choice()
    const body = request({ ...asked, project: project() } satisfies Asked)
    const rows = body ? await rowsOf(load(body)) : []
    if (mine !== turn) return rows
    // Without a page the server gives every row that it has.
    whole = !paged || !body || !('page' in body)
    return whole ? portionOf(rows) : rows
  }
}
