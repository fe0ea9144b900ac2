import { answered } from '@/ui/confirmed'
import type { Screen } from '@/navigation'
import { alike, isEmpty, isLines, isNothing, madeOf, same } from './alike'
import { Cancelled } from './errors'

type Row = Record<string, any>

/** One of a person's saves. */
export interface Sent {
  record: Row
  time: number
  /** No answer has come, so nobody knows whether it has arrived. */
  lost?: boolean
  /** When a later answer has shown that it has. */
  seen?: number
}

/** The saves, once the last of them is answered. */
export const answeredNow = (sent: Sent[]): Sent[] => [
  ...sent.slice(0, -1),
  ...sent.slice(-1).map(({ record }) => ({ record, time: Date.now() })),
]

/** What is known of a record on the server. */
export interface Known {
  /** The record as the server gave it last, in its own form. */
  read: Row
  /** What that meant on this person's screen. By default the same. */
  shown?: Row
  /** What he has saved and not seen in an answer yet, the latest last. */
  sent?: Sent[]
}

/**
 * What a person has entered for one record. Several people may change it, and each of them saves it whole. So only what
 * he has changed is taken from his screen, and everything else as the server holds it by then.
 *
 * Each side is compared with its own past: an answer with the one before it, and the screen with what it showed then. So
 * nobody needs to know in which form a server gives a value back, and what it never gives back counts as it was sent.
 */
export interface Entered extends Known {
  /** The record as his screen holds it now. */
  mine: Row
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

export type Winner = 'mine' | 'theirs'

export const pick = (row: Row, members: string[]): Row =>
  Object.fromEntries(members.filter((member) => member in row).map((member) => [member, row[member]]))

/** A platform may read from a copy of its database. For so long an answer may be older than a save. */
export const lateFor = 5_000
const isOver = (time: number) => Date.now() - time >= lateFor

/** A record or one of its lines, as the server may hold it. */
interface Past {
  read: Row
  /** As the server holds it for all that is known, in the words of this person's screen. */
  held: Row
  /** Saves that may have arrived, the latest first. */
  lost: Row[]
  /** What an answer may still say that is late by one save. */
  earlier: Row[]
  /** No answer has shown the last save yet. */
  isUnseen: boolean
  isLate: boolean
}

function pastOf({ read, shown = read, sent = [] }: Known): Past {
  const saved = sent.filter(({ lost }) => !lost).reverse()
  const [held = shown, ...earlier] = saved.map(({ record }) => record)
  return {
    read,
    held,
    lost: sent.flatMap(({ lost, record }) => (lost ? record : [])).reverse(),
    earlier: saved.length ? [...earlier, shown] : [],
    isUnseen: saved.length > 0,
    isLate: saved.length > 0 && !isOver(saved[0]!.time),
  }
}

/**
 * What the server holds of these members by its answer `now`, as this person's screen would say it. Gives nothing if that
 * is somebody else's change.
 */
function heldOf({ read, held, lost, earlier, isUnseen, isLate }: Past, now: Row, members: string[]): Row | undefined {
  const said = members.filter((member) => !isNothing(now[member]) || !isNothing(read[member]))
  const isMadeOf = (row: Row) => said.every((member) => madeOf(now[member], row[member]))
  if (said.every((member) => same(now[member], read[member])))
    // Once it is no longer late, somebody has put back what was there before the last save.
    return !said.length || !isUnseen || isLate || isMadeOf(held) ? held : undefined
  // What the server has said before can't be why it says something else now.
  const isSince = (row: Row) => !said.every((member) => madeOf(read[member], row[member]))
  const made = [...lost, held].find((row) => isSince(row) && isMadeOf(row))
  if (made) return made
  // Nobody else can have changed at once what has only just been entered, whatever form the server gives it.
  const isFirst = said.every((member) => isNothing(read[member]) && !isNothing(held[member]))
  return isLate && (isFirst || earlier.some(isMadeOf)) ? held : undefined
}

const isValue = (value: unknown) => !isEmpty(value) && typeof value !== 'object'

/** Whether a stored row holds what was entered in the one that was sent. */
function holdsRow(stored: Row, sent: Row, { id, typed = Object.keys(sent) }: Members) {
  const filledIn = Object.keys(sent).filter((member) => isValue(stored[member]) && isValue(sent[member]))
  return [...typed, ...filledIn].every((member) => member === id || madeOf(stored[member], sent[member]))
}

type Lines = Map<number, Row>
type Likeness = (one: Row, other: Row) => boolean

/** The ways to know a line by what it holds, the strictest first. */
function likenesses({ id, typed }: Members): Likeness[] {
  const isMade: typeof alike = (one, other) => madeOf(one, other) || madeOf(other, one)
  const agree = (members: string[], one: Row, other: Row, is: typeof alike) =>
    members.every((member) => member === id || is(one[member], other[member]))
  const wholly =
    (is: typeof alike): Likeness =>
    (one, other) => {
      const filledIn = Object.keys(one).filter((each) => each !== id && isValue(one[each]) && isValue(other[each]))
      const members = [...(typed ?? []), ...filledIn]
      return members.length > 0 && agree(members, one, other, is)
    }
  // What a server gives each line by itself, such as its place, may differ where something is typed.
  const byTyped: Likeness = (one, other) => agree(typed!, one, other, isMade)
  return [wholly(alike), wholly(isMade), ...(typed?.length ? [byTyped] : [])]
}

/**
 * Numbers the lines of a list, so that a line has the same number in all its states. It is known by its id. Without one it
 * is known by what it holds, and so are all lines if none of their ids is left, since some servers create them anew at
 * every save.
 */
function numbering(list: Members) {
  const { id = '' } = list
  let count = 0
  /** `known` are the states that were numbered before, the likeliest first. An answer never gives the `silent` members. */
  return (lines: Row[], known: Lines[] = [], silent: string[] = []): Lines => {
    const typed = list.typed?.filter((member) => !silent.includes(member))
    const numbers: (number | undefined)[] = lines.map(() => undefined)
    const free = new Set(known.flatMap((state) => [...state.keys()]))
    function find(state: Lines, is: Likeness) {
      for (const [place, line] of lines.entries()) {
        if (numbers[place] !== undefined) continue
        numbers[place] = [...free].find((each) => state.has(each) && is(line, state.get(each)!))
        free.delete(numbers[place]!)
      }
    }
    const haveIds: Likeness = (line, other) => !isEmpty(line[id]) && !isEmpty(other[id])
    for (const state of known) find(state, (line, other) => haveIds(line, other) && alike(line[id], other[id]))
    const isAnew = numbers.every((number) => number === undefined)
    for (const isAlike of likenesses({ id, typed }))
      for (const state of known) find(state, (line, other) => (isAnew || !haveIds(line, other)) && isAlike(line, other))
    // What is left of them was changed, too.
    const shareSomething: Likeness = (line, other) =>
      (typed ?? Object.keys(line)).some((each) => isValue(line[each]) && alike(line[each], other[each]))
    if (isAnew)
      for (const state of known) find(state, (line, other) => !isEmpty(line[id]) && shareSomething(line, other))
    return new Map(lines.map((line, place) => [numbers[place] ?? count++, line]))
  }
}

/** Whether a stored list has the lines that were sent, and no others. */
function holdsLines(stored: Row[], sent: Row[], list: Members) {
  const number = numbering(list)
  const given = number(sent)
  const held = number(stored, [given])
  return (
    given.size === held.size && [...given].every(([at, line]) => held.has(at) && holdsRow(held.get(at)!, line, list))
  )
}

/** Whether a stored record holds all that was entered in the one that was sent. */
export function holds(stored: Row, sent: Row, { lists = {}, unread = [], ...members }: Shape): boolean {
  const isHeld = ([name, list]: [string, Members]) => holdsLines(stored[name] ?? [], sent[name] ?? [], list)
  const rest = Object.entries(sent).filter(([member]) => !(member in lists) && !unread.includes(member))
  return Object.entries(lists).every(isHeld) && holdsRow(stored, Object.fromEntries(rest), members)
}

/** A record, or one line of a list, after an answer. */
interface Merged<Held = Row> {
  /** To be saved, and to be shown. */
  record: Held
  /** As the server holds it, in the words of this person's screen wherever nobody else has changed it. */
  held: Held
}

/**
 * Lays what a person has entered on the record as it is `now`, lists line by line. Where somebody else has changed the
 * same, `winner` says whose change counts. `changed` tells whether there is anything to save.
 */
export function merge(entered: Entered, now: Row, shape: Shape = {}, winner: Winner = 'mine') {
  const { groups = [], lists = {}, unread = [] } = shape
  const { open = [] } = entered
  const clashes: Clash[] = []
  let changed = false

  function mergeRows(past: Past, mine: Row, now: Row, list?: Pick<Clash, 'path' | 'line'>): Merged {
    const { held, read, lost } = past
    const merged: Merged = { record: {}, held: {} }
    for (const member of Object.keys(Object.assign({}, read, held, ...lost, mine, now))) {
      if (!list && [mine[member] ?? [], now[member] ?? []].every(isLines) && (mine[member] || now[member])) {
        const lines = mergeLines(member, past, mine, now)
        merged.record[member] = lines.flatMap(({ record }) => record ?? [])
        merged.held[member] = lines.flatMap(({ held }) => held ?? [])
        continue
      }
      const group = (!list && groups.find((each) => each.includes(member))) || [member]
      const compared = group.filter((each) => !unread.includes(each))
      const isOpen = !list && group.some((each) => open.includes(each))
      const isOther = (row: Row) => compared.some((each) => !alike(mine[each], row[each]))

      const before = isOpen ? undefined : heldOf(past, now, compared)
      const isEntered = isOpen || isOther(held)
      const isClash = !before && isEntered && isOther(now)
      const isMine = isClash ? winner === 'mine' : before || isEntered
      const isFilled = (row: Row) => !isNothing(row[member])
      const isKnown = [held, ...lost].some(isFilled) || (!before && isFilled(now))
      // What was cleared may be missing, and the server keeps a member that isn't sent.
      const own = mine[member] ?? (isKnown ? '' : isFilled(now) ? now[member] : mine[member])
      merged.record[member] = isMine ? own : now[member]
      merged.held[member] = (before ?? now)[member]
      // Of a line only what people fill in counts.
      if (!list && (before || compared.includes(member))) changed ||= !alike(merged.record[member], merged.held[member])
      if (isClash && member === compared.find((each) => !alike(mine[each], now[each])))
        clashes.push({ ...list, path: [...(list?.path ?? []), member], mine: mine[member], theirs: now[member] })
    }
    return merged
  }

  /** Keeps the order of this person's lines. Those that others have added follow. */
  function mergeLines(member: string, past: Past, mine: Row, now: Row): Merged<Row | undefined>[] {
    const list = lists[member] ?? {}
    const { id = '', typed } = list
    const path = [member]
    const { isLate, isUnseen } = past
    const isSilent = [now, past.read].every((row) => isNothing(row[member]))

    const number = numbering(list)
    const states: Lines[] = []
    function linesOf(row: Row) {
      const lines = number(row[member] ?? [], states)
      states.unshift(lines)
      return lines
    }
    const inRead = linesOf(past.read)
    const inEarlier = past.earlier.map(linesOf)
    const inHeld = linesOf(past.held)
    const inLost = past.lost.map(linesOf)
    const inMine = linesOf(mine)
    const stored: Row[] = [...(now[member] ?? []), ...inRead.values()]
    const silent = typed?.filter((each) => stored.every((line) => isNothing(line[each])))
    const inNow = number(now[member] ?? [], [inHeld, ...inLost, ...inEarlier, inRead, inMine], silent)

    const isOther = (one: Row, other: Row) =>
      (typed ?? Object.keys({ ...one, ...other })).some((each) => each !== id && !alike(one[each], other[each]))

    /** One of them has changed a line that the other one has removed. */
    function clashing(line: Row, own?: Row, other?: Row) {
      clashes.push({ path, line, mine: own, theirs: other })
      return { record: { mine: own, theirs: other }[winner], held: other }
    }

    /** A line that the answer doesn't name. */
    function unnamed(at: number, own?: Row, held?: Row) {
      const isMaybeRemoved = inLost.some((state) => !state.has(at))
      const mayBeLate = isLate && inEarlier.some((state) => !state.has(at))
      const isNews = !mayBeLate && (inRead.has(at) || isUnseen)
      if (!held || isMaybeRemoved) return { record: own, held: undefined }
      if (!isNews) return { record: own, held }
      return own && isOther(own, held) ? clashing(held, own) : { record: undefined, held: undefined }
    }

    /** A line that this person's screen doesn't show. */
    function unshown(at: number, past: Past, other: Row) {
      const known = [inHeld, ...inLost, inRead, ...inEarlier].find((state) => state.has(at))
      // Somebody has added it, or put it back after it was saved without it.
      const isNews = !known || (!inHeld.has(at) && inRead.has(at) && isUnseen && !isLate)
      if (isNews) return { record: other, held: other }
      if (!inHeld.has(at) && inRead.has(at)) return { record: undefined, held: undefined }
      const isChanged = (typed ?? Object.keys(other)).some((each) => each !== id && !heldOf(past, other, [each]))
      return isChanged ? clashing(known.get(at)!, undefined, other) : { record: undefined, held: other }
    }

    function lineOf(at: number): Merged<Row | undefined> {
      const [own, other, held] = [inMine, inNow, inHeld].map((state) => state.get(at))
      if (isSilent) return { record: own, held }
      if (!other) return unnamed(at, own, held)
      const versions = (states: Lines[]) => states.flatMap((state) => state.get(at) ?? [])
      const pastOfLine: Past = {
        read: inRead.get(at) ?? {},
        held: held ?? {},
        lost: versions(inLost),
        earlier: versions(inEarlier),
        isUnseen,
        isLate,
      }
      if (!own) return unshown(at, pastOfLine, other)
      const merged = mergeRows(pastOfLine, own, other, { path, line: own })
      // The server may have given it an id, or a new one.
      if (!isEmpty(other[id])) merged.record[id] = merged.held[id] = other[id]
      return merged
    }

    return [...new Set([...inMine.keys(), ...inHeld.keys(), ...inNow.keys()])].map((at) => {
      const line = lineOf(at)
      const { record, held } = line
      changed ||= record && held ? isOther(record, held) : record !== held
      return line
    })
  }

  return { ...mergeRows(pastOf(entered), entered.mine, now), clashes, changed }
}

const copyOf = <T>(value: T): T => JSON.parse(JSON.stringify(value))

/**
 * What is entered, once the screen shows it on the record as it is `now`. What both have changed stays open unless a
 * `winner` is given.
 */
export function renewed(entered: Entered, now: Row, shape?: Shape, winner?: Winner): Required<Entered> {
  const { read, shown = read, sent = [] } = entered
  const past = pastOf(entered)
  const { record, clashes, ...merged } = merge(entered, now, shape, winner)
  const open = winner ? [] : clashes.map(({ path }) => path[0]!)
  // Of a list each line is still compared with what he has read.
  const lists = open.filter((member) => isLines(now[member]))
  const held = { ...merged.held, ...pick(past.held, lists) }
  const latest = sent.findLast(({ lost }) => !lost)
  /** A lost save, without what he hadn't changed in it. It may still be seen in some answers and not in others. */
  function onNow(save: Sent): Sent | [] {
    const { seen = hasCome(save.record, read, now, shape) ? Date.now() : undefined } = save
    if (seen && isOver(seen)) return []
    return { ...save, seen, record: merge({ ...entered, mine: save.record }, now, shape).record }
  }
  const known: Required<Known> = {
    read: { ...now, ...pick(read, lists) },
    shown: past.isLate ? shown : held,
    sent: sent.flatMap((save) => {
      if (save.lost) return onNow(save)
      return !past.isLate ? [] : save === latest ? { ...save, record: held } : save
    }),
  }
  // His screen may change in place what it shows.
  return { ...copyOf(known), mine: record, open }
}

/** Whether an answer shows something of a lost save that the one before it didn't. */
function hasCome(sent: Row, read: Row, now: Row, { lists = {}, unread = [] }: Shape = {}) {
  const isHeld = (row: Row, member: string) =>
    isLines(sent[member])
      ? holdsLines(row[member] ?? [], sent[member], lists[member] ?? {})
      : madeOf(row[member], sent[member])
  return Object.keys(sent).some((member) => !unread.includes(member) && isHeld(now, member) && !isHeld(read, member))
}

/** Whether answers may be older than his last save. */
export const isLate = (known: Known): boolean => pastOf(known).isLate

/** A record as the server holds it for all that is known, in the words of this person's screen. */
export const heldBefore = (known: Known): Row => pastOf(known).held

/** Whether a record differs from what the server holds for all that is known. */
export function isUnsaved(mine: Row, known: Known, shape?: Shape): boolean {
  const held = heldBefore(known)
  return merge({ read: held, mine }, held, shape).changed
}

/** The record as the server holds it now, in the words in which it is known wherever nobody else has changed it. */
export const heldNow = (known: Known, now: Row, shape?: Shape): Row =>
  merge({ ...known, mine: heldBefore(known) }, now, shape, 'theirs').held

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
  if (process.env.DBG)
    for (const c of merge(entered, now, shape).clashes) {
      const m = c.path[0]!
      process.stdout.write(
        JSON.stringify({
          c,
          read: entered.read[m],
          shown: entered.shown?.[m],
          sent: entered.sent?.map((s) => [s.lost, Date.now() - s.time, s.record[m]]),
          now: now[m],
          mine: entered.mine[m],
        }) + '\n',
      )
    }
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
