import type { ResponseEnvelope } from '@/server/request'
import type { PageRequest } from '@/server/paged'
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

  const portionOf = (rows: any[]): ResponseEnvelope<any[]> => {
    rest = rows.slice(portion)
    return { success: true, data: rows.slice(0, portion) }
  }

  return async (asked: PageRequest): Promise<ResponseEnvelope<any[]>> => {
    if (asked.moment === 'next' && whole) return portionOf(rest)
    const mine = ++turn
    const { load, request, paged } = choice()
    const body = request({ ...asked, project: project() } satisfies Asked)
    const answer = body ? await load(body) : { success: true, data: [] }
    if (mine !== turn) return answer
    // Without a page the server gives every row that it has.
    whole = !paged || !body || !('page' in body)
    return whole && Array.isArray(answer?.data) ? portionOf(answer.data) : answer
  }
}
