import { answered } from '@/ui/confirmed'
import type { Screen } from '@/navigation'
import { Cancelled } from './errors'
import type { Members } from './lines'
import { merge } from './merge'

export type { Members } from './lines'
export { merge } from './merge'

// Several people may change one record, and each of them saves it whole. So a save takes only what this person has entered
// from his screen, and everything else as the server holds it by then. Only where two people have changed the same is he
// asked whose change counts.
//
// His change is what his screen shows otherwise than the server holds. An answer is somebody else's change unless what was
// known before, or what he has saved himself, explains it. What answers never tell counts as it was sent.

type Row = Record<string, any>

/** A save without an answer. It may have arrived all the same. */
export interface Lost {
  record: Row
  time: number
}

/** What is known of a record on the server. */
export interface Known {
  /** Its last answer, in its own form. */
  read: Row
  /** What it holds for all that is known, in the words of this person's screen: what he has saved since, or `read`. */
  held: Row
  /** His saves since then that have no answer, the latest last. */
  lost: Lost[]
  /** What both he and somebody else have changed, while nobody has said whose change counts. */
  open: string[]
}

/** What is known of a record that was just read. */
export const justRead = (read: Row): Known => ({ read, held: read, lost: [], open: [] })

/** What is known while a save is on its way. */
export const sending = <K extends Known>(known: K, record: Row): K => ({
  ...known,
  lost: [...known.lost, { record: copyOf(record), time: Date.now() }],
})

/** What is known once that save is answered. Earlier ones have arrived before it, or never will. */
export const saved = <K extends Known>(known: K): K => ({
  ...known,
  held: { ...known.held, ...known.lost.at(-1)?.record },
  lost: [],
  open: [],
})

/** What is known of a record, and what this person has made of it on his screen. */
export interface Entered extends Known {
  /** The record as his screen holds it now. */
  mine: Row
}

export interface Shape extends Members {
  /** Members that only make sense together, such as a project's name and id. */
  groups?: string[][]
  lists?: Record<string, Members>
  /** Members that the server doesn't give back, such as the files' ids. They go with their group. */
  untold?: string[]
}

/** Something that this person and somebody else have changed in different ways. A removed line is undefined. */
export interface Clash {
  /** The member, or the list and the member of its line. */
  path: string[]
  /** The line, if it is in a list. */
  line?: Row
  mine: any
  theirs: any
}

export type Winner = 'mine' | 'theirs'

export const pick = (row: Row, members: string[]): Row =>
  Object.fromEntries(members.filter((member) => member in row).map((member) => [member, row[member]]))

export const copyOf = <T>(value: T): T => JSON.parse(JSON.stringify(value))

/** What is known and entered once an answer is taken over, and its changes are on the screen. */
export function renewed(entered: Entered, now: Row, shape?: Shape, winner?: Winner): Entered {
  const { record, held, clashes, lists } = merge(entered, now, shape, winner)
  const open = winner ? [] : clashes.map(({ path }) => path[0]!)
  const known: Known = {
    read: { ...now, ...pick(lists.read, open) },
    held: { ...held, ...pick(lists.held, open) },
    lost: [],
    open,
  }
  // His screen may change in place what it shows.
  return { ...copyOf(known), mine: record }
}

/** Whether a record differs from what the server holds. */
export const isUnsaved = (mine: Row, held: Row, shape?: Shape): boolean =>
  merge({ ...justRead(held), mine }, held, shape).changed

const longest = 200

/** A value as a question names it. Of a long text it shows where that begins to differ from the `other`. */
export function quoted(text: string, other = ''): string {
  if (!text) return '空'
  let at = 0
  while (at < text.length && text[at] === other[at]) at++
  const from = Math.max(text.length, other.length) > longest ? Math.max(0, at - 20) : 0
  const part = text.slice(from, from + longest)
  return `“${from ? '...' : ''}${part}${from + longest < text.length ? '...' : ''}”`
}

interface Words {
  name: string
  mine: string
  theirs: string
}

/** How a person reads a clash: the name of what was changed, and both values as texts. Without a name he isn't asked. */
export type Described = (clash: Clash) => Words | Promise<Words>

/**
 * Asks whose change counts where two people have changed the same. Putting it off ends what he has pressed. Gives nothing
 * if he needn't be asked; after an answer the record has to be read again, since that may have taken minutes.
 */
export async function winnerIn(
  entered: Entered,
  now: Row,
  { shape, describe }: { shape?: Shape; describe: Described },
  asker: Screen,
): Promise<Winner | undefined> {
  const texts = await Promise.all(merge(entered, now, shape).clashes.map(describe))
  const named = texts.filter(({ name }) => name)
  if (!named.length) return undefined
  const answer = await answered(
    {
      title: '他人也修改了这些内容',
      message: named
        .map(({ name, mine, theirs }) => `${name}：您的是${quoted(mine, theirs)}，他人的是${quoted(theirs, mine)}`)
        .join('\n'),
      messageAlign: 'left',
      confirmButtonText: '用我的',
      cancelButtonText: '用他人的',
    },
    asker,
  )
  if (answer === undefined) throw new Cancelled()
  return answer ? 'mine' : 'theirs'
}
