import type { PageRequest } from '@/server/paged'
import { readPage } from '@/server/readPage'
import type { Choice, ChoiceRequest } from './choices'

const portion = 40

/** The last response, how many of its rows the list has been given, and the request for the next page. */
interface Held {
  rows: any[]
  given: number
  next?: Record<string, any>
}

const nextPortion = (held: Held) => held.rows.slice(held.given, (held.given += portion))

/**
 * Makes the function that `usePaged` calls for a picker's rows. A long response is handed out in portions, so that only
 * the rows that the user scrolls to are rendered. After the last portion of a full page, the next page is loaded.
 */
export function answersOf(choice: () => Choice, project: () => string | undefined) {
  let held: Held | undefined
  let turn = 0
  let former: Promise<unknown> = Promise.resolve()

  async function read(asked: PageRequest): Promise<any[]> {
    const before = asked.moment === 'next' ? held : undefined
    if (before && (before.given < before.rows.length || !before.next)) return nextPortion(before)
    const mine = ++turn
    const { load, request, paged } = choice()
    const body = before?.next ?? request({ ...asked, project: project() } satisfies ChoiceRequest)
    const answer = body ? await readPage(load, body, before?.rows) : { rows: [] }
    if (mine !== turn) return answer.rows
    if (paged && body?.page) {
      held = undefined
      return answer.rows
    }
    held = { ...answer, given: 0 }
    return nextPortion(held)
  }

  return (asked: PageRequest) => {
    // A list that is loaded again asks for later pages side by side, but here each builds on the one before it.
    const answer = asked.moment === 'next' ? former.then(() => read(asked)) : read(asked)
    former = answer.catch(() => {})
    return answer
  }
}
