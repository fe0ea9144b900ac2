import type { PageRequest } from '@/server/paged'
import { rowsOf } from '@/server/request'
import type { Asked, Choice } from './choices'

const portion = 40

type Body = ReturnType<Choice['request']>

/** The last response, how many of its rows the list has been given, and the request for the next page. */
interface Held {
  rows: any[]
  given: number
  further: Body
}

const nextPortion = (held: Held) => held.rows.slice(held.given, (held.given += portion))

/** The request for the next page, or undefined if this page wasn't full. */
const following = (body: Body, rows: any[]): Body =>
  body?.page && rows.length === body.size ? { ...body, page: body.page + 1 } : undefined

/**
 * Makes the function that `usePaged` calls for a picker's rows. A long response is handed out in portions, so that only
 * the rows that the user scrolls to are rendered. After the last portion of a full page, the next page is loaded.
 */
export function answersOf(choice: () => Choice, project: () => string | undefined) {
  let held: Held | undefined
  let turn = 0

  return async (asked: PageRequest): Promise<any[]> => {
    const before = asked.moment === 'next' ? held : undefined
    if (before && (before.given < before.rows.length || !before.further)) return nextPortion(before)
    const mine = ++turn
    const { load, request, paged } = choice()
    const body = before?.further ?? request({ ...asked, project: project() } satisfies Asked)
    const rows = body ? await rowsOf(load(body)) : []
    if (mine !== turn) return rows
    if (paged && body?.page) {
      held = undefined
      return rows
    }
    // A server that ignores `page` sends the same rows again, which ends the list.
    const fresh = JSON.stringify(rows) === JSON.stringify(before?.rows) ? [] : rows
    held = { rows: fresh, given: 0, further: following(body, fresh) }
    return nextPortion(held)
  }
}
