import type { Screen } from '@/navigation'
import { alike, isNothing, madeOf } from '@/server/alike'
import { unlessFailed } from '@/server/errors'
import { noteSaved, upToDate } from '@/server/saved'
import { unlessArrived } from '@/server/unsent'

type Row = Record<string, any>

export type ShownText = [label: string, text: string]

/** How a task's details load its record, and what they know of its members. */
export interface Source {
  /** The record's id with that's name, as `noteSaved` wants it. */
  subject: string
  load: () => Promise<Row>
  /** What the details show of a record. */
  texts?: (record: Row) => ShownText[]
  /** What the flow's conditions read of a record, if that isn't the record itself. */
  condition?: (record: Row) => unknown
  /** The member that holds the state of the record's flow. */
  state?: string
}

const copyOf = (record: Row): Row => JSON.parse(JSON.stringify(record))

const select = (record: Row, is: (member: string) => boolean): Row =>
  Object.fromEntries(Object.entries(record).filter(([member]) => is(member)))

const rowsIn = (list: unknown) =>
  Array.isArray(list) && String(list.map((row) => JSON.stringify(row, (_, value) => value ?? '')).sort())

/** Whether a value says the same as the one that is known. A server may give it in its own form, and a list in any order. */
const isKnown = (value: unknown, known: unknown) =>
  madeOf(value, known) || (Array.isArray(value) && rowsIn(value) === rowsIn(known))

/** What the client knows of a task's record, since its details have loaded it. */
export function readingOf(source: Source, loaded: Row) {
  const first = copyOf(loaded)
  /** All that the server has told of it so far. */
  let told = first
  /** The record as the server holds it, for all that is known, with what the user has saved as he has sent it. */
  let held = first
  /** What he has changed in saves whose answer was lost. */
  const lost = new Set<Row>()
  let saves = 0

  const reading = {
    ...source,
    held: () => held,

    /** Whether it is another record by now than its details have loaded. */
    hasChanged: () => held !== first || lost.size > 0,

    /**
     * How the server answers now. An empty answer gives undefined, so that it is never saved as the record. With a `screen`
     * it is asked until it knows of the user's last save, for which it has some seconds.
     */
    async ask(screen?: Screen, tries = 3): Promise<Row | undefined> {
      const before = saves
      const answer = await reading.load().catch(unlessFailed)
      if (before !== saves) return reading.ask(screen, tries)
      if (!Object.values(answer ?? {}).some((value) => value !== null)) return undefined
      const now = upToDate(reading.subject, answer!)
      if (now !== answer && screen && tries > 0) {
        await screen.pause(1000)
        return reading.ask(screen, tries - 1)
      }
      // What no answer has told before is no change.
      for (const member in now) if (!(member in told)) told[member] = held[member] = now[member]
      for (const changes of lost) {
        const arrived = select(
          changes,
          (member) => !alike(now[member], told[member]) && madeOf(now[member], changes[member]),
        )
        if (Object.keys(arrived).length && lost.delete(changes)) held = { ...held, ...arrived }
      }
      return now
    },

    /** The record as an answer gives it. What that leaves out, or says in another form, stays as it is known. */
    heldIn(answer: Row): Row {
      const isNews = (member: string) => {
        const value = answer[member]
        const isSilent = value === undefined || (value === null && isNothing(told[member]))
        return !isSilent && !isKnown(value, held[member])
      }
      return { ...held, ...select(answer, isNews) }
    },

    /** The user knows of what an answer says, or has caused it himself. */
    take(answer: Row) {
      held = reading.heldIn(answer)
      told = { ...told, ...answer }
    },

    /** Saves the record. It may arrive even if its answer is lost. */
    async save(record: Row, send: (record: Row) => Promise<unknown>) {
      const before = held
      const sent = copyOf(record)
      const changes = select(sent, (member) => !alike(sent[member], before[member]))
      lost.add(changes)
      await send(record)
        .catch(unlessArrived(() => lost.delete(changes)))
        .finally(() => saves++)
      lost.delete(changes)
      held = sent
      noteSaved(reading.subject, before, sent)
    },
  }
  return reading
}

export type Reading = ReturnType<typeof readingOf>
