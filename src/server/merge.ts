import { answered } from '@/ui/confirmed'
import type { Screen } from '@/navigation'
import { Cancelled } from './errors'

// Several people may work on one record, and each of them saves it whole. So only what a person has changed is taken
// from what he saves; everything else stays as the server holds it by then.

type Row = Record<string, any>

/** One record as this person read it, as he wants to save it, and as the server holds it now. */
export interface Sides {
  read: Row
  mine: Row
  now: Row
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

const isRow = (value: unknown): value is Row => !!value && typeof value === 'object' && !Array.isArray(value)
const isLines = (value: unknown): value is Row[] => Array.isArray(value) && value.every(isRow)
const isEmpty = (value: unknown) => value === undefined || value === null || value === ''
/** Some servers write 0 or an empty list where nothing was sent. */
const isNothing = (value: unknown) => !value || (Array.isArray(value) && !value.length)
const isTime = (text: string) => /^\d{4}-\d\d-\d\d( |$)/.test(text)

function alikeTexts(...texts: [string, string]) {
  const [short, long] = texts.map((text) => text.replace('T', ' ')).sort((a, b) => a.length - b.length)
  const begun = /^\d{4}-\d\d$/.test(short!) ? `${short}-01` : short!
  return short === long || (isTime(begun) && long!.startsWith(begun))
}

/**
 * Whether two values mean the same. What the server holds after a save needn't look like what was sent: it may store a
 * text as a number, nothing as null, a day as a time, and a month as its first day.
 */
export function alike(one: unknown, other: unknown): boolean {
  const hasNumber = typeof one === 'number' || typeof other === 'number'
  if (hasNumber && !isEmpty(one) && !isEmpty(other)) return Number(one) === Number(other)
  if (isNothing(one) || isNothing(other)) return isNothing(one) && isNothing(other)
  if (Array.isArray(one) && Array.isArray(other))
    return one.length === other.length && one.every((each, index) => alike(each, other[index]))
  if (isRow(one) && isRow(other))
    return Object.keys({ ...one, ...other }).every((member) => alike(one[member], other[member]))
  return alikeTexts(String(one), String(other))
}

/** Whether a stored record can be the one that was sent. The server may have added members of its own. */
export function holds(stored: unknown, sent: unknown): boolean {
  if (isLines(stored) && isLines(sent)) return stored.length === sent.length && pairs(sent, stored).size === sent.length
  if (!isRow(stored) || !isRow(sent)) return alike(stored, sent)
  return Object.entries(sent).every(([member, value]) => isEmpty(value) || holds(stored[member], value))
}

/** The members that tell the lines apart in each of the lists, such as "cmdId". */
function idsIn(...lists: Row[][]): string[] {
  const tells = (member: string) => (lines: Row[]) => {
    const ids = lines.map((line) => line[member]).filter((id) => !isEmpty(id))
    return ids.length > 0 && new Set(ids).size === ids.length
  }
  const members = Object.keys(Object.assign({}, ...lists.flat()))
  return members.filter((member) => /id$/i.test(member) && lists.every(tells(member)))
}

/** Finds lines of one list in another: by an id, or else by what they hold. Without ids, `inOrder` pairs the rest. */
function pairs(lines: Row[], others: Row[], inOrder = false): Map<Row, Row> {
  const ids = idsIn(lines, others)
  const found = new Map<Row, Row>()
  const free = new Set(others)
  function pair(fits: (line: Row, other: Row) => boolean) {
    for (const line of lines) {
      const other = found.has(line) ? undefined : [...free].find((each) => fits(line, each))
      if (other && free.delete(other)) found.set(line, other)
    }
  }
  pair((line, other) => ids.some((id) => !isEmpty(line[id]) && alike(line[id], other[id])))
  pair((line, other) => holds(other, line))
  if (inOrder && !ids.length) pair(() => true)
  return found
}

/**
 * Lays what this person has changed on the record as it is now, lists line by line. The members of one of the `groups`,
 * such as a project's name and id, stay together. Where somebody else has changed the same, `winner` says whose change
 * counts.
 */
export function merge(sides: Sides, groups: string[][] = [], winner: 'mine' | 'theirs' = 'mine') {
  const clashes: Clash[] = []

  function mergeRows({ read, mine, now }: Sides, list: Pick<Clash, 'path' | 'line'> = { path: [] }): Row {
    const merged: Row = {}
    for (const member of Object.keys({ ...mine, ...now })) {
      const group = (!list.line && groups.find((each) => each.includes(member))) || [member]
      const differing = (one: Row, other: Row) => group.find((each) => !alike(one[each], other[each]))
      if (!differing(read, now)) merged[member] = mine[member]
      else if (!differing(read, mine) || !differing(mine, now)) merged[member] = now[member]
      else if (isLines(mine[member]) && isLines(now[member]))
        merged[member] = mergeLines(read[member] ?? [], mine[member], now[member], member)
      else {
        merged[member] = { mine, theirs: now }[winner][member]
        if (member === differing(mine, now))
          clashes.push({ ...list, path: [...list.path, member], mine: mine[member], theirs: now[member] })
      }
    }
    return merged
  }

  /** Keeps the order of this person's lines. Those that others have added follow. */
  function mergeLines(read: Row[], mine: Row[], now: Row[], member: string): Row[] {
    const [toMine, toNow] = [pairs(read, mine, true), pairs(read, now, true)]
    const since = (lines: Row[], known: Map<Row, Row>) => lines.filter((line) => ![...known.values()].includes(line))
    // Lines that both have added, or that an unanswered save has stored.
    const twice = pairs(since(mine, toMine), since(now, toNow))
    const before = (line: Row) => read.find((each) => toMine.get(each) === line || toNow.get(each) === line)

    /** One has removed the line, which is no question unless the other has changed it. */
    function withoutOne(own?: Row, other?: Row): Row[] {
      const line = before((own ?? other)!)!
      if (alike(line, own ?? other)) return []
      clashes.push({ path: [member], line, mine: own, theirs: other })
      return [{ mine: own, theirs: other }[winner] ?? []].flat()
    }

    const own = mine.flatMap((line) => {
      const earlier = before(line)
      const other = earlier ? toNow.get(earlier) : twice.get(line)
      if (other) return mergeRows({ read: earlier ?? {}, mine: line, now: other }, { path: [member], line })
      return earlier ? withoutOne(line) : line
    })
    const others = now.flatMap((line) => {
      const earlier = before(line)
      if (earlier ? toMine.has(earlier) : [...twice.values()].includes(line)) return []
      return earlier ? withoutOne(undefined, line) : line
    })
    return [...own, ...others]
  }

  return { record: mergeRows(sides), clashes }
}

const longest = 200

/** A value as a question names it. */
export const quoted = (text: string) =>
  text ? `“${text.length > longest ? `${text.slice(0, longest)}...` : text}”` : '空'

/** How a person reads a clash: the name of what was changed, and both values as texts. */
export type Described = (clash: Clash) => { name: string; mine: string; theirs: string }

/** Like `merge`, but asks whose change counts where two people have changed the same. Putting it off saves nothing. */
export async function mergeAsked(sides: Sides, groups: string[][], describe: Described, asker: Screen): Promise<Row> {
  const { record, clashes } = merge(sides, groups)
  const texts = clashes.map(describe).filter(({ name }) => name)
  if (!texts.length) return record
  const answer = await answered(
    {
      title: '他人也修改了这些内容',
      message: texts
        .map(({ name, mine, theirs }) => `${name}：您的是${quoted(mine)}，他人的是${quoted(theirs)}`)
        .join('\n'),
      messageAlign: 'left',
      confirmButtonText: '用我的',
      cancelButtonText: '用他人的',
    },
    asker,
  )
  if (answer === undefined) throw new Cancelled()
  return answer ? record : merge(sides, groups, 'theirs').record
}
