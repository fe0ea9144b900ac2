import { same } from '@/server/alike'
import { copyOf, justRead, merge, pick, saved, sending, type Shape } from '@/server/entered'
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

/** What the client has read of a task's record, since its details have loaded it as `answer`. */
export function readingOf(source: Source, answer: Row) {
  const shape = () => source.shape?.()
  const first = justRead(copyOf(answer))
  let known = first

  const reading = {
    ...source,

    /** The record as the server holds it, for all that is known. */
    held: () => known.held,

    /** The same by an answer. Only what others have changed is another than in `held`. */
    heldIn: (answer: Row) => merge({ ...known, mine: known.held }, answer, shape()).held,

    /** The answer with which the details have loaded it, unless more is known of it by now. */
    asLoaded: () => (known === first ? first.read : undefined),

    /** Whether an answer shows all that he has saved, as far as answers tell it. */
    shows(answer: Row) {
      const told = Object.keys({ ...known.read, ...answer })
      return known.lost.every(({ record }) => !merge({ ...known, mine: pick(record, told) }, answer, shape()).changed)
    },

    /** How the server answers now. An empty answer gives undefined, so that it is never saved as the record. */
    async ask(): Promise<Row | undefined> {
      const answer = await reading.load().catch(unlessFailed)
      return Object.values(answer ?? {}).some((value) => value !== null) ? answer : undefined
    },

    /**
     * The user knows of what an answer says, or has caused it himself. With `before`, that goes only for what is new since
     * that answer.
     */
    take(answer: Row, before?: Row) {
      known = justRead(copyOf(before ? { ...known.read, ...changesOf(before, answer) } : answer))
    },

    /** Saves the record. It may arrive even if its answer is lost. */
    async save(record: Row, send: (record: Row) => Promise<unknown>) {
      const before = known
      known = sending(known, record)
      await send(record).catch(unlessArrived(() => (known = before)))
      known = saved(known)
    },
  }
  return reading
}

export type Reading = ReturnType<typeof readingOf>
