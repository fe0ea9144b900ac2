import { alike, isEmpty, isLines, isNothing, madeOf, saysTheSame } from './alike'
import type { Clash, Entered, Shape, Winner } from './entered'
import { numbering, type Lines, type Members } from './lines'

type Row = Record<string, any>

/** What is known of a record, or of one of its lines, before an answer comes. */
interface Past {
  read: Row
  held: Row
  lost: Row[]
}

/**
 * What the server holds of these members by its answer `now`, in the words of this person's screen: what it held before, or
 * one of his lost saves. If neither explains what the answer says, that is somebody else's change, and this gives nothing.
 */
function heldOf({ read, held, lost }: Past, now: Row, members: string[]): Row | undefined {
  // What neither answer holds says nothing.
  const said = members.filter((member) => !isNothing(now[member]) || !isNothing(read[member]))
  const agree = (answer: Row, row: Row, is: typeof alike) => said.every((member) => is(answer[member], row[member]))
  const isRepeated = agree(now, read, saysTheSame)
  // What it has made of a value once, it makes of it again: if 1.005 was 1.01 before, it isn't why that is 1 now.
  const explains = (row: Row) =>
    [saysTheSame, madeOf].some((is) => agree(now, row, is) && (isRepeated || !agree(read, row, is)))
  return [held, ...lost].find(explains)
}

/** What becomes of a record or of a line. A removed line is undefined. */
interface Merged<Side = Row> {
  /** To be saved, and to be shown. */
  record: Side
  /** As the server holds it, in the words of this person's screen wherever nobody else has changed it. */
  held: Side
}

type MergedLine = Merged<Row | undefined>

/** What a merge goes by, and what it has found so far. */
interface Merging {
  shape: Shape
  open: string[]
  winner?: Winner
  clashes: Clash[]
  /** What is known of the lists from now on. What both have changed in a line is still news there. */
  lists: Omit<Past, 'lost'>
  /** Whether there is anything to save. */
  changed: boolean
}

interface Sides {
  /** On this person's screen. */
  mine: Row
  /** In the server's answer. */
  now: Row
}

/**
 * Merges members that only make sense together.
 *
 * | in the answer | on his screen | what counts |
 * | --- | --- | --- |
 * | no news | | his |
 * | news | nothing entered | theirs |
 * | news | the same entered | his, which is theirs |
 * | news | something else entered | the winner's |
 *
 * What is still open from an earlier answer counts as news.
 */
function mergeGroup(merging: Merging, group: string[], past: Past, { mine, now }: Sides): Merged {
  const { shape, open, winner, clashes } = merging
  const compared = group.filter((member) => !shape.untold?.includes(member))
  const differsFrom = (row: Row) => compared.filter((member) => !alike(mine[member], row[member]))

  const isOpen = group.some((member) => open.includes(member))
  const before = isOpen ? undefined : heldOf(past, now, compared)
  const isEntered = differsFrom(past.held).length > 0
  const [clash] = !before && isEntered ? differsFrom(now) : []
  if (clash) clashes.push({ path: [clash], mine: mine[clash], theirs: now[clash] })
  const isMine = clash ? winner !== 'theirs' : !!before || isEntered

  /** What was cleared may be missing, and the server keeps a member that isn't sent. */
  function own(member: string) {
    const isFilled = (row: Row) => !isNothing(row[member])
    const isCleared = [past.held, ...past.lost].some(isFilled) || (!before && isFilled(now))
    return mine[member] ?? (isCleared ? '' : isFilled(now) ? now[member] : mine[member])
  }
  const merged: Merged = { record: {}, held: {} }
  for (const member of group) {
    merged.record[member] = isMine ? own(member) : now[member]
    merged.held[member] = (before ?? now)[member]
    merging.changed ||= !alike(merged.record[member], merged.held[member])
  }
  return merged
}

/** Merges the members of a record, or of a line. */
function mergeRow(merging: Merging, past: Past, sides: Sides): Merged {
  const { mine, now } = sides
  const { groups = [], lists = {} } = merging.shape
  const merged: Merged = { record: {}, held: {} }
  for (const member of Object.keys(Object.assign({}, past.held, ...past.lost, mine, now))) {
    if (member in merged.record) continue
    /** What one of the answers says of it. */
    const said = isNothing(now[member]) ? past.read[member] : now[member]
    // Of a list that nobody describes, nobody could tell which line is which.
    const isList = lists[member] && !isNothing(said) && isLines(said)
    const group = groups.find((each) => each.includes(member)) ?? [member]
    const { record, held } = isList ? mergeList(merging, member, past, sides) : mergeGroup(merging, group, past, sides)
    Object.assign(merged.record, record)
    Object.assign(merged.held, held)
  }
  return merged
}

/** The lines of a list in all that is known of it. */
function linesIn({ read, held, lost }: Past, { mine, now }: Sides, member: string, list: Members) {
  const number = numbering(list)
  const linesOf = ({ [member]: lines }: Row): Row[] => (isLines(lines) ? lines : [])
  /** The states in which the server may have held it, the latest first. */
  const states: Lines[] = []
  function numberNext(row: Row) {
    const lines = number(linesOf(row), states)
    states.unshift(lines)
    return lines
  }
  const inRead = numberNext(read)
  const inHeld = numberNext(held)
  const inLost = lost.map(numberNext)
  const inMine = number(linesOf(mine), states)
  const answered = linesOf(now)
  const silent = list.typed?.filter((each) => answered.every((line) => isNothing(line[each])))
  const inNow = number(answered, [...states, inMine], { silent, stored: states })
  return { states, inRead, inHeld, inLost, inMine, inNow }
}

/**
 * Merges a list line by line. It keeps the order of this person's lines; those that others have added follow.
 *
 * | a line is missing | because | what becomes of it |
 * | --- | --- | --- |
 * | in the answer | he has added it | it stays |
 * | | somebody has removed it | it goes, or the winner decides if he has changed it |
 * | on his screen | somebody has added it, or put it back | it is added |
 * | | he has removed it | it goes, or the winner decides if somebody has changed it |
 */
function mergeList(merging: Merging, member: string, past: Past, sides: Sides): Merged {
  const { shape, clashes, winner } = merging
  const list = shape.lists![member]!
  const { id = '', typed } = list
  const { states, inRead, inHeld, inLost, inMine, inNow } = linesIn(past, sides, member, list)

  const membersOf = (...lines: Row[]) =>
    (typed ?? Object.keys(Object.assign({}, ...lines))).filter((each) => each !== id)
  const differ = (one: Row, other: Row) => membersOf(one, other).some((each) => !alike(one[each], other[each]))

  function pastOfLine(at: number): Past {
    const versions = (among: Lines[]) => among.flatMap((state) => state.get(at) ?? [])
    return { read: inRead.get(at) ?? {}, held: inHeld.get(at) ?? {}, lost: versions(inLost) }
  }

  /** One of them has removed a line that the other one has changed. */
  function clashing(line: Row, mine?: Row, theirs?: Row): MergedLine {
    clashes.push({ path: [member], line, mine, theirs })
    return { record: winner === 'theirs' ? theirs : mine, held: theirs }
  }

  /** A line that the answer doesn't name. */
  function unnamed(at: number, own?: Row, held?: Row): MergedLine {
    // He has added it, perhaps after he had removed it.
    if (!held || inLost.some((state) => !state.has(at))) return { record: own, held: undefined }
    return own && differ(own, held) ? clashing(held, own) : { record: undefined, held: undefined }
  }

  /** A line that his screen doesn't show. */
  function unshown(at: number, other: Row): MergedLine {
    const known = states.find((state) => state.has(at))
    // Somebody has added it, or put it back after it was saved without it.
    if (!known || (!inHeld.has(at) && inRead.has(at))) return { record: other, held: other }
    const isChanged = membersOf(other).some((each) => !heldOf(pastOfLine(at), other, [each]))
    return isChanged ? clashing(known.get(at)!, undefined, other) : { record: undefined, held: other }
  }

  function mergeLine(at: number): MergedLine {
    const [mine, now, held] = [inMine, inNow, inHeld].map((state) => state.get(at))
    if (!now) return unnamed(at, mine, held)
    if (!mine) return unshown(at, now)
    const within: Merging = { ...merging, shape: {}, open: [], clashes: [], changed: false }
    // Only the server knows its id, which may be a new one.
    const named = isEmpty(now[id]) ? mine : { ...mine, [id]: now[id] }
    const merged = mergeRow(within, pastOfLine(at), { mine: named, now })
    clashes.push(...within.clashes.map((clash) => ({ ...clash, path: [member, ...clash.path], line: mine })))
    return merged
  }

  /** What is known of a line from now on. What is open of it stays as it was, so that it is still news. */
  function knownOf(at: number, held: Row | undefined, open: Clash[]) {
    const now = inNow.get(at)
    if (!open.length) return { read: now, known: held }
    const [latest = {}] = [inHeld, ...states].flatMap((state) => state.get(at) ?? [])
    const members = open.flatMap(({ path }) => path[1] ?? membersOf(latest, now ?? {}))
    const asIn = (before: Row, row = before) => ({
      ...row,
      ...Object.fromEntries(members.map((each) => [each, before[each]])),
    })
    return { read: asIn(inRead.get(at) ?? {}, now), known: asIn(latest, held) }
  }

  const lines = [...new Set([...inMine.keys(), ...inHeld.keys(), ...inNow.keys()])].map((at) => {
    const count = clashes.length
    const line = mergeLine(at)
    return { ...line, ...knownOf(at, line.held, clashes.slice(count)) }
  })
  merging.changed ||= lines.some(({ record, held }) => (record && held ? differ(record, held) : record !== held))
  const side = (name: keyof (typeof lines)[0]) => ({ [member]: lines.flatMap((line) => line[name] ?? []) })
  Object.assign(merging.lists.read, side('read'))
  Object.assign(merging.lists.held, side('known'))
  return { record: side('record'), held: side('held') }
}

/**
 * Lays what a person has entered on the record as it is `now`, lists line by line. Where somebody else has changed the
 * same, `winner` says whose change counts, and his own stays until then. `changed` tells whether there is anything to save.
 */
export function merge(entered: Entered, now: Row, shape: Shape = {}, winner?: Winner) {
  const { read, held, lost, mine, open } = entered
  const lists = { read: {}, held: {} }
  const merging: Merging = { shape, open, winner, clashes: [], lists, changed: false }
  const merged = mergeRow(merging, { read, held, lost: lost.map(({ record }) => record) }, { mine, now })
  const { clashes, changed } = merging
  return { ...merged, clashes, lists, changed }
}
