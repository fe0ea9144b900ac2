import { same } from '@/server/alike'
import { canBe, copyOf, heldBefore, heldNow, renewed, type Known, type Sent, type Shape } from '@/server/entered'
import { unlessFailed } from '@/server/errors'
import { rememberSave, savedLately } from '@/server/saved'
import { unlessArrived } from '@/server/unsent'

type Row = Record<string, any>

export type ShownText = [label: string, text: string]

/** How a task's details load its record, and what they know of its members. */
export interface Source {
  /** Tells the record from all others, as in `rememberSave`. */
  subject: string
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
  /** What is known once an answer is taken over. Only what it doesn't show yet stays as the user has sent it. */
  function after(known: Known, answer: Row) {
    const { read, sent } = renewed({ ...known, mine: heldBefore(known) }, answer, shape())
    return { read, sent: sent.filter(({ seen }) => !seen) }
  }

  const saved = savedLately(source.subject)?.known
  const first = saved ? after(saved, answer) : { read: copyOf(answer), sent: [] }
  let known: { read: Row; sent: Sent[] } = first

  const reading = {
    ...source,

    /** The record as the server holds it, for all that is known. */
    held: () => heldBefore(known),

    /** The same by an answer. Only what others have changed is another than in `held`. */
    heldIn: (answer: Row) => heldNow(known, answer, shape()),

    /** The answer with which the details have loaded it, unless more is known of it by now. */
    asLoaded: () => (known === first ? first.read : undefined),

    /** Whether an answer shows the last save. */
    shows(answer: Row) {
      const last = known.sent.at(-1)
      return !after(known, answer).sent.some(({ time }) => time === last?.time)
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
      known = after(known, before ? { ...known.read, ...changesOf(before, answer) } : answer)
    },

    /** Saves the record. It may arrive even if its answer is lost. */
    async save(record: Row, send: (record: Row) => Promise<unknown>) {
      const before = known
      // What answers never hold, such as the photos' ids, they can't show.
      const isTold = Object.keys(first.read).some((member) => !canBe(reading.held(), record, member, shape()))
      const seen = isTold ? undefined : Date.now()
      const save: Sent = { record: copyOf(record), time: Date.now(), lost: true, seen }
      known = { ...known, sent: [...known.sent, save] }
      await send(record).catch(unlessArrived(() => (known = before)))
      known = { ...known, sent: known.sent.map((each) => (each === save ? { ...save, lost: false } : each)) }
      rememberSave(source.subject, known, shape())
    },
  }
  return reading
}

export type Reading = ReturnType<typeof readingOf>
