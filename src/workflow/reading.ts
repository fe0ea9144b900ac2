import { madeOf, same } from '@/server/alike'
import { copyOf, justRead, merge, saved, sending, type Known, type Shape } from '@/server/entered'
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

/** An answer that takes longer may hold what others have changed meanwhile. */
const atOnce = 2_000

interface After {
  /** The last answer before the save, if the user hasn't been told of all that it says. */
  latest?: Row
  /** Called with the answer to the call that reads the record back. */
  readBack?: (answer: Row) => void
}

/** What the client has read of a task's record, since its details have loaded it as `answer`. */
export function readingOf(source: Source, answer: Row) {
  const shape = () => source.shape?.()
  const first = justRead(copyOf(answer))
  let known = first

  /**
   * Takes over what the server has made of a save, such as totals. If the answer contradicts what was saved, the save
   * hasn't arrived or somebody has changed the record since, and all that it says is news.
   */
  function takeMade(sent: Known, answer: Row, latest = sent.read) {
    const { record } = sent.lost.at(-1)!
    const told = Object.keys({ ...sent.read, ...answer })
    /** What he has sent anew in his own words isn't changed by that. */
    const isSame = (member: string) =>
      madeOf(sent.read[member], record[member]) && same(answer[member], sent.read[member])
    const mine = Object.fromEntries(told.map((member) => [member, (isSame(member) ? sent.held : record)[member]]))
    if (merge({ ...sent, mine }, answer, shape()).changed) return
    const made = told.filter((member) => member !== source.state && !same(answer[member], latest[member]))
    const values = Object.fromEntries(made.map((member) => [member, answer[member]]))
    const { read, held } = known
    known = { ...justRead({}), ...copyOf({ read: { ...read, ...values }, held: { ...held, ...values } }) }
  }

  /**
   * Reads the record right after a save, since nobody could tell later what others have changed from what the server has
   * made of that save. If it can't be read now, all that it says later is news.
   */
  async function readBack(sent: Known, after: After) {
    const before = known
    const asked = Date.now()
    const answer = await reading.ask()
    if (!answer || known !== before) return
    if (Date.now() < asked + atOnce) takeMade(sent, answer, after.latest)
    after.readBack?.(answer)
  }

  const reading = {
    ...source,

    /** The record as the server holds it, for all that is known. */
    held: () => known.held,

    /** The same by an answer. */
    heldIn: (answer: Row) => merge({ ...known, mine: known.held }, answer, shape()).held,

    /** The answer with which the details have loaded it, unless more is known of it by now. */
    asLoaded: () => (known === first ? first.read : undefined),

    /** How the server answers now. An empty answer gives undefined, so that it is never saved as the record. */
    async ask(): Promise<Row | undefined> {
      const answer = await reading.load().catch(unlessFailed)
      return Object.values(answer ?? {}).some((value) => value !== null) ? answer : undefined
    },

    /** The user knows of what an answer says. */
    take(answer: Row) {
      known = justRead(copyOf(answer))
    },

    /** Saves the record, and reads it back. It may arrive even if its answer is lost. */
    async save(record: Row, send: (record: Row) => Promise<unknown>, after: After = {}) {
      const before = known
      const sent = (known = sending(known, record))
      try {
        await send(record).catch(unlessArrived(() => (known = before)))
        known = saved(known)
      } finally {
        if (known !== before) void readBack(sent, after)
      }
    },
  }
  return reading
}

export type Reading = ReturnType<typeof readingOf>
