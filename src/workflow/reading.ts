import type { Screen } from '@/navigation'
import { heldBefore, heldNow, isUnsaved, lateFor, renewed, type Known, type Sent } from '@/server/entered'
import { unlessFailed } from '@/server/errors'
import { noteSaved, savedLately } from '@/server/saved'
import { unlessArrived } from '@/server/unsent'

type Row = Record<string, any>

export type ShownText = [label: string, text: string]

/** How a task's details load its record, and what they know of its members. */
export interface Source {
  /** Tells the record from all others, as in `noteSaved`. */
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

/** No answer has shown what it has changed. */
const isAwaited = ({ seen }: Sent) => !seen

/** What is known once an answer is taken over. */
function after(known: Known, answer: Row): Required<Known> {
  const { read, shown, sent } = renewed({ ...known, mine: heldBefore(known) }, { ...known.read, ...answer })
  return { read, shown, sent }
}

/** What the client has read of a task's record, since its details have loaded it as `answer`. */
export function readingOf(source: Source, answer: Row) {
  const saved = savedLately(source.subject)?.known
  const record = copyOf(answer)
  const first = saved ? after(saved, answer) : { read: record, shown: record, sent: [] }
  let known: Required<Known> = first
  let saves = 0

  /** What no answer has told before is no change, and a save that shows in this one has arrived. */
  function listen(answer: Row) {
    const untold = Object.fromEntries(Object.entries(answer).filter(([member]) => !(member in known.read)))
    for (const each of [known.read, known.shown]) Object.assign(each, untold)
    if (!known.sent.some(isAwaited)) return
    const doubted = known.sent.map((save) => ({ ...save, lost: true }))
    const shown = after({ ...known, sent: doubted }, answer).sent.flatMap(({ time, seen }) => (seen ? time : []))
    const sent = known.sent.map((save) =>
      shown.includes(save.time) ? { ...save, lost: false, seen: Date.now() } : save,
    )
    if (shown.length) known = { ...known, sent }
  }

  const reading = {
    ...source,

    /** The record as the server holds it, for all that is known. */
    held: () => heldBefore(known),

    /** Whether more is known of it by now than when the details have loaded it. */
    hasChanged: () => known !== first,

    /** How the server answers now. An empty answer gives undefined, so that it is never saved as the record. */
    async ask(): Promise<Row | undefined> {
      const before = saves
      const answer = await reading.load().catch(unlessFailed)
      // It may be older than what was saved meanwhile.
      if (before !== saves) return reading.ask()
      if (!Object.values(answer ?? {}).some((value) => value !== null)) return undefined
      listen(answer!)
      return { ...known.read, ...answer }
    },

    /** The same once it knows of the user's last save, for which it has some seconds. */
    async askUntilSeen(screen: Screen): Promise<Row | undefined> {
      const answer = await reading.ask()
      const isLate = known.sent.some((save) => isAwaited(save) && Date.now() - save.time < lateFor)
      if (!answer || !isLate || screen.closed) return answer
      await screen.pause(1000)
      return reading.askUntilSeen(screen)
    },

    /** The record by an answer. Only what others have changed is another than in `held`. */
    heldIn: (answer: Row) => heldNow(known, answer),

    /** The user knows of what an answer says, or has caused it himself. */
    take: (answer: Row) => void (known = after(known, answer)),

    /** Saves the record. It may arrive even if its answer is lost. */
    async save(record: Row, send: (record: Row) => Promise<unknown>) {
      const before = known
      const seen = isUnsaved(record, known) ? undefined : Date.now()
      const sent = { record: copyOf(record), time: Date.now(), lost: true, seen }
      known = { ...known, sent: [...known.sent, sent] }
      await send(record)
        .catch(unlessArrived(() => (known = before)))
        .finally(() => saves++)
      known = { ...known, sent: known.sent.map((save) => (save === sent ? { ...save, lost: false } : save)) }
      noteSaved(source.subject, known)
    },
  }
  return reading
}

export type Reading = ReturnType<typeof readingOf>
