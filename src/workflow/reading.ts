import { same } from '@/server/alike'
import { copyOf, justRead, merge, pick, saved, sending, type Known, type Shape } from '@/server/entered'
import { unlessFailed } from '@/server/errors'
import { unlessArrived } from '@/server/unsent'

type Row = Record<string, any>

export type ShownText = [label: string, text: string]

/** How a task's details load its record, and what they know of its members. */
export interface Source {
  load: () => Promise<Row>
  /** What the details show of a record. */
  texts?: (record: Row) => ShownText[]
  /** What the flow's conditions read of a record, if that isn't the record itself. */
  condition?: (record: Row) => unknown
  /** The member that holds the state of the record's flow. */
  state?: string
  /** What is known of its members, where the handler edits them. */
  shape?: () => Shape | undefined
}

/** The members in which `now` differs from `before`. */
export const changesOf = (before: Row, now: Row): Row =>
  Object.fromEntries(Object.entries(now).filter(([key, value]) => !same(value, before[key])))

/** For so long after a save the first answer tells what the server has made of it. */
const patience = 60_000

interface After {
  /** The last answer before the save, if the user hasn't been told of all that it says. */
  latest?: Row
  /** Called with the first answer after it. */
  readBack?: (answer: Row) => void
}

/** What the client has read of a task's record, since its details have loaded it as `answer`. */
export function readingOf(source: Source, answer: Row) {
  const shape = () => source.shape?.()
  const first = justRead(copyOf(answer))
  let known = first
  /** The last save, until it is read back. */
  let unread: (After & { sent: Known; until: number }) | undefined
  const isUnread = () => !!unread && Date.now() < unread.until

  /**
   * Takes over what the server has made of the last save, such as totals. If the answer contradicts what was saved, the
   * save hasn't arrived or somebody has changed the record since, and all that it says is news.
   */
  function takeMade(answer: Row) {
    const { sent, latest = sent.read } = unread!
    const told = Object.keys({ ...sent.read, ...answer })
    const mine = pick(sent.lost.at(-1)!.record, told)
    if (merge({ ...sent, mine }, answer, shape()).changed) return
    const made = told.filter((member) => member !== source.state && !same(answer[member], latest[member]))
    const values = Object.fromEntries(made.map((member) => [member, answer[member]]))
    const { read, held } = known
    known = { ...justRead({}), ...copyOf({ read: { ...read, ...values }, held: { ...held, ...values } }) }
  }

  const reading = {
    ...source,
    isUnread,

    /** The record as the server holds it, for all that is known. */
    held: () => known.held,

    /** The same by an answer. */
    heldIn: (answer: Row) => merge({ ...known, mine: known.held }, answer, shape()).held,

    /** The answer with which the details have loaded it, unless more is known of it by now. */
    asLoaded: () => (known === first ? first.read : undefined),

    /** How the server answers now. An empty answer gives undefined, so that it is never saved as the record. */
    async ask(): Promise<Row | undefined> {
      const asked = unread
      const answer = await reading.load().catch(unlessFailed)
      if (!Object.values(answer ?? {}).some((value) => value !== null)) return undefined
      // What was asked for before the last save was answered says nothing of it.
      if (asked && asked === unread && isUnread()) {
        takeMade(answer!)
        unread = undefined
        asked.readBack?.(answer!)
      }
      return answer
    },

    /** The user knows of what an answer says. */
    take(answer: Row) {
      known = justRead(copyOf(answer))
    },

    /** Saves the record. It may arrive even if its answer is lost. */
    async save(record: Row, send: (record: Row) => Promise<unknown>, after: After = {}) {
      const before = [known, unread] as const
      const sent = sending(known, record)
      ;[known, unread] = [sent, undefined]
      await send(record)
        .finally(() => (unread = { ...after, sent, until: Date.now() + patience }))
        .catch(unlessArrived(() => ([known, unread] = before)))
      known = saved(known)
    },
  }
  return reading
}

export type Reading = ReturnType<typeof readingOf>
