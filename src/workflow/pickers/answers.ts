import type { PageRequest } from '@/server/paged'
import { rowsOf } from '@/server/request'
import type { Asked, Choice } from './choices'

const portion = 40

type Body = ReturnType<Choice['request']>

/** The last answer, how many of its rows have been handed out, and what to ask after them. */
interface Held {
  rows: any[]
  given: number
  further: Body
}

const nextPortion = (held: Held) => held.rows.slice(held.given, (held.given += portion))

/** The request for the page after this one, if this one came full. */
const following = (body: Body, rows: any[]): Body =>
  body?.page && rows.length === body.size ? { ...body, page: body.page + 1 } : undefined

/**
 * Asks for the rows of a choice. A long answer is handed out in portions, so that only what a person scrolls to is
 * drawn. When it is used up and was a full page, the same question is asked for the next page: no row is out of reach.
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
    // A server that ignores the page's number gives the same rows again.
    const fresh = JSON.stringify(rows) === JSON.stringify(before?.rows) ? [] : rows
    held = { rows: fresh, given: 0, further: following(body, fresh) }
    return nextPortion(held)
  }
}
