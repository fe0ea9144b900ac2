import { answered } from '@/ui/confirmed'
import type { Screen } from '@/navigation'
import { alike, isEmpty, isLines, isNothing, madeOf, same } from './alike'
import { Cancelled } from './errors'

type Row = Record<string, any>

/**
 * What a person has entered for one record. Several people may change it, and each of them saves it whole. So only what
 * he has changed is taken from his screen, and everything else as the server holds it by then.
 */
export interface Entered {
  /** The record as the server held it when his screen last took it over. */
  read: Row
  /** As his screen holds it now. */
  mine: Row
  /** As he has sent it. Any of these may have arrived, even if no answer came. */
  sent?: Row[]
  /** What both he and somebody else have changed, while nobody has said whose change counts. */
  open?: string[]
}

/** What a definition says of a record's members, or of those of a list's lines. */
export interface Members {
  /** The member that holds a line's id. A line that has none yet is known by what was entered in it. */
  id?: string
  /** The members that a person fills in, by default all. The server may fill the others where they were sent empty. */
  typed?: string[]
}

export interface Shape extends Members {
  /** Members that only make sense together, such as a project's name and id. */
  groups?: string[][]
  lists?: Record<string, Members>
  /** Members that the server doesn't give back, such as the files' ids. They go with their group. */
  unread?: string[]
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

export const pick = (row: Row, members: string[]): Row =>
  Object.fromEntries(members.filter((member) => member in row).map((member) => [member, row[member]]))

/** Whether a stored row holds what was entered in the one that was sent. */
function holdsRow(stored: Row, sent: Row, { id, typed = Object.keys(sent) }: Members) {
  const isOpen = (value: unknown) => isEmpty(value) || typeof value === 'object'
  const filledIn = Object.keys(sent).filter((member) => ![stored[member], sent[member]].some(isOpen))
  return [...typed, ...filledIn].every((member) => member === id || madeOf(stored[member], sent[member]))
}

/**
 * Numbers the lines of several states of a list, so that a line has the same number in each. The stored state comes
 * first.
 */
function numbered(states: Row[][], list: Members): Map<number, Row>[] {
  const { id = '' } = list
  const known: Row[] = []
  return states.map((lines) => {
    const numbers = new Map<Row, number>()
    const free = new Set(known.keys())
    function number(line: Row, is: (other: Row) => boolean) {
      const found = [...free].find((at) => is(known[at]!))
      if (found !== undefined && free.delete(found)) numbers.set(line, found)
    }
    for (const line of lines) if (!isEmpty(line[id])) number(line, (other) => alike(line[id], other[id]))
    for (const line of lines)
      if (!numbers.has(line))
        number(line, (other) => (isEmpty(line[id]) || isEmpty(other[id])) && holdsRow(other, line, list))
    return new Map(lines.map((line) => [numbers.get(line) ?? known.push(line) - 1, line]))
  })
}

export type Winner = 'mine' | 'theirs'

/** Whether a stored record holds all that was entered in the one that was sent. */
export function holds(stored: Row, sent: Row, { lists = {}, unread = [], ...members }: Shape): boolean {
  const isHeld = ([name, list]: [string, Members]) => {
    const [held, given] = numbered([stored[name] ?? [], sent[name] ?? []], list)
    return held!.size === given!.size && [...given!.keys()].every((number) => held!.has(number))
  }
  const rest = Object.entries(sent).filter(([member]) => !(member in lists) && !unread.includes(member))
  return Object.entries(lists).every(isHeld) && holdsRow(stored, Object.fromEntries(rest), members)
}

/**
 * Lays what a person has entered on the record as it is `now`, lists line by line. Where somebody else has changed the
 * same, `winner` says whose change counts. `changed` tells whether the result differs from what the server holds.
 */
export function merge(entered: Entered, now: Row, shape: Shape = {}, winner: Winner = 'mine') {
  const { groups = [], lists = {}, unread = [] } = shape
  const clashes: Clash[] = []
  let changed = false

  function mergeRows(
    { read, mine, sent = [], open = [] }: Entered,
    now: Row,
    list: Pick<Clash, 'path' | 'line'> = { path: [] },
  ) {
    const merged: Row = {}
    const known = [read, ...sent]
    for (const member of Object.keys(Object.assign({}, ...known, mine, now))) {
      if (!list.line && [mine[member] ?? [], now[member] ?? []].every(isLines) && (mine[member] || now[member])) {
        merged[member] = mergeLines(member, entered, now)
        continue
      }
      const group = (!list.line && groups.find((each) => each.includes(member))) || [member]
      const compared = group.filter((each) => !unread.includes(each))
      const match = (is: typeof alike, one: Row, other: Row) => compared.every((each) => is(one[each], other[each]))
      const isOpen = group.some((each) => open.includes(each))
      const isCurrent = !isOpen && match(same, read, now)
      const isUntouched = () => !isOpen && known.every((each) => match(alike, each, mine))
      const isOwn = () => match(alike, mine, now) || (!isOpen && known.some((each) => match(madeOf, now, each)))

      const clash = !isCurrent && !isUntouched() && !isOwn()
      const isMine = clash ? winner === 'mine' : isCurrent || !isUntouched()
      // What was cleared may be missing, and the server keeps a member that isn't sent.
      const own = mine[member] ?? ([...known, now].every((each) => isNothing(each[member])) ? mine[member] : '')
      merged[member] = isMine ? own : now[member]
      changed ||= compared.includes(member) && !alike(merged[member], now[member])
      if (clash && member === compared.find((each) => !alike(mine[each], now[each])))
        clashes.push({ ...list, path: [...list.path, member], mine: mine[member], theirs: now[member] })
    }
    return merged
  }

  /** Keeps the order of this person's lines. Those that others have added follow. */
  function mergeLines(member: string, { read, mine, sent = [] }: Entered, now: Row): Row[] {
    const list = lists[member] ?? {}
    const { id = '' } = list
    const path = [member]

    /** What becomes of a line that only one of them has. `versions` are the known ones, each undefined where it's missing. */
    function mergeLone(own: Row | undefined, other: Row | undefined, versions: (Row | undefined)[]) {
      const held = versions.filter((line) => line !== undefined)
      const isAdded = own ? held.length < versions.length : !held.length
      if (isAdded) return own ?? other
      // The other one has removed it, which is no question unless it was changed too.
      const isChanged = own
        ? held.some((line) => !holdsRow(own, line, list))
        : !held.some((line) => holdsRow(other!, line, list))
      if (!isChanged) return undefined
      clashes.push({ path, line: held[0], mine: own, theirs: other })
      return { mine: own, theirs: other }[winner]
    }

    const states = [now, mine, read, ...sent].map((row): Row[] => row[member] ?? [])
    const [inNow, inMine, ...known] = numbered(states, list)
    return [...new Set([...inMine!.keys(), ...inNow!.keys()])].flatMap((number) => {
      const [own, other] = [inMine!.get(number), inNow!.get(number)]
      const versions = known.map((lines) => lines.get(number))
      if (!own || !other) {
        const line = mergeLone(own, other, versions)
        changed ||= line !== other
        return line ?? []
      }
      // Lines that were known by what they hold are the same.
      if (isEmpty(own[id]) || !alike(own[id], other[id])) return other
      const [first = {}, ...later] = versions
      return mergeRows({ read: first, mine: own, sent: later.flatMap((line) => line ?? []) }, other, {
        path,
        line: own,
      })
    })
  }

  return { record: mergeRows(entered, now), clashes, changed }
}

/**
 * What is entered, once the screen shows it on the record as it is `now`. What both have changed stays open unless a
 * `winner` is given.
 */
export function renewed(entered: Entered, now: Row, shape?: Shape, winner?: Winner): Required<Entered> {
  const { read, sent = [] } = entered
  const { record, clashes } = merge(entered, now, shape, winner)
  const open = winner ? [] : clashes.map(({ path }) => path[0]!)
  const onNow = (mine: Row, index: number) =>
    merge({ read, mine, sent: sent.slice(0, index) }, now, shape, winner).record
  // Of a list each line is still compared with what he has read.
  const lists = open.filter((member) => isLines(now[member]))
  return { read: { ...now, ...pick(read, lists) }, mine: record, sent: sent.map(onNow), open }
}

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
