import { alike, isEmpty, madeOf } from './alike'

// Which line of a list is which, in the several states that are known of it.

type Row = Record<string, any>

/** What a definition says of a record's members, or of those of a list's lines. */
export interface Members {
  /** The member that holds a line's id. A line that has none yet is known by what was entered in it. */
  id?: string
  /** The members that a person fills in, by default all. The server may fill the others where they were sent empty. */
  typed?: string[]
}

/** The lines of one state, each with the number that it has in all of them. */
export type Lines = Map<number, Row>

type Likeness = (one: Row, other: Row) => boolean

const isValue = (value: unknown) => !isEmpty(value) && typeof value !== 'object'

/** Whether a stored row holds what was entered in the one that was sent. */
export function holdsRow(stored: Row, sent: Row, { id, typed = Object.keys(sent) }: Members) {
  const filledIn = Object.keys(sent).filter((member) => isValue(stored[member]) && isValue(sent[member]))
  return [...typed, ...filledIn].every((member) => member === id || madeOf(stored[member], sent[member]))
}

const isMade: typeof alike = (one, other) => madeOf(one, other) || madeOf(other, one)

/** The ways to know a line by what it holds, the strictest first. */
function likenesses({ id, typed = [] }: Members): Likeness[] {
  const agree = (members: string[], one: Row, other: Row, is: typeof alike) =>
    members.every((member) => member === id || is(one[member], other[member]))
  const wholly =
    (is: typeof alike): Likeness =>
    (one, other) => {
      const filledIn = Object.keys(one).filter((each) => each !== id && isValue(one[each]) && isValue(other[each]))
      const members = [...typed, ...filledIn]
      return members.length > 0 && agree(members, one, other, is)
    }
  // What a server gives each line by itself, such as its place, may differ where something is typed.
  const byTyped: Likeness = (one, other) => typed.length > 0 && agree(typed, one, other, isMade)
  return [wholly(alike), wholly(isMade), byTyped]
}

/** What is known of the lines of an answer. */
interface Answered {
  /** Members that answers never give. */
  silent?: string[]
  /** The states in which the server may have held the lines. */
  stored?: Lines[]
}

/**
 * Numbers the lines of a list, so that a line has the same number in all its states. It is known by its id. Without one it
 * is known by what it holds, and so are all lines if none of their ids is left, since some servers create them anew at
 * every save.
 */
export function numbering({ id = '', typed }: Members) {
  let count = 0
  const haveIds: Likeness = (line, other) => !isEmpty(line[id]) && !isEmpty(other[id])

  /** `known` are the states that were numbered before, the likeliest first. */
  return (lines: Row[], known: Lines[] = [], { silent = [], stored = [] }: Answered = {}): Lines => {
    const compared = typed?.filter((member) => !silent.includes(member))
    const numbers: (number | undefined)[] = lines.map(() => undefined)
    const free = new Set(known.flatMap((state) => [...state.keys()]))

    function find(is: Likeness, among = known) {
      for (const state of among)
        for (const [place, line] of lines.entries()) {
          if (numbers[place] !== undefined) continue
          numbers[place] = [...free].find((each) => state.has(each) && is(line, state.get(each)!))
          free.delete(numbers[place]!)
        }
    }

    find((line, other) => haveIds(line, other) && alike(line[id], other[id]))
    const isAnew = numbers.every((number) => number === undefined)
    for (const isAlike of likenesses({ id, typed: compared }))
      find((line, other) => (isAnew || !haveIds(line, other)) && isAlike(line, other))
    // What is left of them was changed, too. Most of its texts still tell which line it was; equal numbers tell nothing.
    const isText = (value: unknown) => isValue(value) && Number.isNaN(Number(value))
    function sharesMost(line: Row, other: Row) {
      const texts = (compared ?? Object.keys(line)).filter((each) => isText(line[each]) || isText(other[each]))
      return texts.filter((each) => alike(line[each], other[each])).length * 2 > texts.length
    }
    if (isAnew) find((line, other) => !isEmpty(line[id]) && sharesMost(line, other), stored)
    return new Map(lines.map((line, place) => [numbers[place] ?? count++, line]))
  }
}

/** Whether a stored list has the lines that were sent, and no others. */
export function holdsLines(stored: Row[], sent: Row[], list: Members) {
  const number = numbering(list)
  const given = number(sent)
  const held = number(stored, [given])
  const isHeld = ([at, line]: [number, Row]) => held.has(at) && holdsRow(held.get(at)!, line, list)
  return given.size === held.size && [...given].every(isHeld)
}
