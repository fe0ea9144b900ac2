import type { Screen } from '@/navigation'
import { same } from '@/server/alike'
import {
  heldBefore,
  heldNow,
  isUnsaved,
  lateFor,
  pick,
  renewed,
  type Known,
  type Sent,
  type Shape,
} from '@/server/entered'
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

const copyOf = (record: Row): Row => JSON.parse(JSON.stringify(record))

/** No answer has shown yet what this save has changed. */
const isAwaited = ({ seen }: Sent) => !seen

/** The saves, with those marked as arrived that an answer shows. */
function seenIn(answer: Row, known: Required<Known>, shape?: Shape): Sent[] {
  if (!known.sent.some(isAwaited)) return known.sent
  // `renewed` looks for what a save has changed only if that may be lost.
  const doubted = known.sent.map((save) => ({ ...save, lost: true }))
  const { sent } = renewed({ ...known, sent: doubted, mine: known.shown }, answer, shape)
  const isSeen = ({ time }: Sent) => sent.some((save) => save.time === time && save.seen)
  return known.sent.map((save) => (isSeen(save) ? { ...save, lost: false, seen: Date.now() } : save))
}

/** What is known once an answer is taken over. Only what it doesn't show yet stays as the user has sent it. */
function after(known: Known, answer: Row, shape?: Shape): Required<Known> {
  const { read, shown, ...now } = renewed({ ...known, mine: heldBefore(known) }, answer, shape)
  const sent = now.sent.filter(isAwaited)
  return { read, shown: sent.some(({ lost }) => !lost) ? shown : read, sent }
}

/** What the client has read of a task's record, since its details have loaded it as `answer`. */
export function readingOf(source: Source, answer: Row) {
  const saved = savedLately(source.subject)?.known
  const record = copyOf(answer)
  const first: Required<Known> = saved
    ? after(saved, record, source.shape?.())
    : { read: record, shown: record, sent: [] }
  let known = first
  let saves = 0

  const reading = {
    ...source,

    /** The last answer, unless the user has saved the record since. */
    said: () => (known.sent.some((save) => !save.lost && isAwaited(save)) ? undefined : known.read),

    /** The record as the server holds it, for all that is known. */
    held: () => heldBefore(known),

    /** Whether more is known of it by now than when the details have loaded it. */
    hasChanged: () => known !== first,

    /** Whether a save was lost that no answer has shown yet. */
    isDoubtful: () => known.sent.some((save) => save.lost && isAwaited(save)),

    /** How the server answers now. An empty answer gives undefined, so that it is never saved as the record. */
    async ask(): Promise<Row | undefined> {
      const before = saves
      const answer = await reading.load().catch(unlessFailed)
      // It may be older than what was saved meanwhile.
      if (before !== saves) return reading.ask()
      if (!Object.values(answer ?? {}).some((value) => value !== null)) return undefined
      const sent = seenIn(answer!, known, source.shape?.())
      if (sent !== known.sent) known = { ...known, sent }
      return answer
    },

    /**
     * The same once it shows the user's last save, for which it has some seconds. If there is no answer, the network may have
     * broken with that save, and it is asked again for as long as `patience` says.
     */
    async askUntilSeen(screen: Screen, patience = 0): Promise<Row | undefined> {
      const answer = await reading.ask()
      const wait = answer ? lateFor : patience
      const mayFollow = known.sent.some((save) => isAwaited(save) && Date.now() - save.time < wait)
      if (!mayFollow || screen.closed) return answer
      await screen.pause(answer ? 1000 : 5000)
      return reading.askUntilSeen(screen, patience)
    },

    /** The record by an answer. Only what others have changed is another than in `held`. */
    heldIn: (answer: Row) => heldNow(known, answer, source.shape?.()),

    /** The user knows of what an answer says, or has caused it himself. */
    take: (answer: Row) => void (known = after(known, answer, source.shape?.())),

    /**
     * Takes over what the server itself has changed since the answer `before`, by something else that the user has saved. A
     * platform may be late with that, which nobody waits for.
     */
    async takeOwn(before: Row, screen: Screen, until = Date.now() + lateFor): Promise<void> {
      const answer = (await reading.ask()) ?? before
      const own = pick(
        answer,
        Object.keys(answer).filter((member) => !same(answer[member], before[member])),
      )
      known = { ...known, read: { ...known.read, ...own }, shown: { ...known.shown, ...own } }
      if (Object.keys(own).length || Date.now() >= until || screen.closed) return
      void screen.pause(1000).then(() => reading.takeOwn(before, screen, until))
    },

    /** Saves the record. It may arrive even if its answer is lost. */
    async save(record: Row, send: (record: Row) => Promise<unknown>) {
      const before = known
      // What no answer tells, such as the photos' ids, can't be waited for.
      const told = { ...reading.held(), ...pick(record, Object.keys(known.read)) }
      const seen = isUnsaved(told, known, source.shape?.()) ? undefined : Date.now()
      const save: Sent = { record: copyOf(record), time: Date.now(), lost: true, seen }
      known = { ...known, sent: [...known.sent, save] }
      await send(record)
        .catch(unlessArrived(() => (known = before)))
        .finally(() => saves++)
      known = { ...known, sent: known.sent.map((each) => (each === save ? { ...save, lost: false } : each)) }
      rememberSave(source.subject, known, source.shape?.())
    },
  }
  return reading
}

export type Reading = ReturnType<typeof readingOf>
