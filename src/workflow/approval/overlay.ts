import { alike, merge, quoted, type Described, type Sides } from '@/server/merge'
import { withoutColon } from '@/ui/label'
import { reenter, type ShownText, type Source, type Task } from '../handover'
import type { ApprovalPart } from './parts'

type Row = Record<string, any>

/** What the user has entered for a task, and how it is laid on the record as it is by then. */
export interface Overlay {
  /** What the fields held when he changed them, hold with his input, and would hold on this record without it. */
  sidesOn: (record: Row) => Sides
  /** The record with its merged fields. */
  saved: (fields: Row, record: Row) => Row
  /** The names of the fields that the details don't show. */
  names?: Row
  describe: Described
  /** Takes over the fields as they were merged with what they hold `now`. */
  take: (merged: Row, now: Row) => void
}

/** What fields held when the user changed them. What he has `saved` in them since is nobody else's change. */
export const readBefore = (read: Row, saved: Row, now: Row): Row =>
  Object.fromEntries(
    Object.entries(read).map(([key, value]) => [key, key in saved && alike(saved[key], now[key]) ? now[key] : value]),
  )

/** What the handler has entered in the fields of an area's part. */
export function overlayOf({ names = {}, fieldsOf, valuesOf }: ApprovalPart, task: Task): Overlay {
  return {
    names,
    sidesOn(record) {
      const now = fieldsOf ? fieldsOf(record, task) : record
      return { read: { ...now, ...readBefore(task.replaced, task.saved, now) }, mine: { ...now, ...task.values }, now }
    },
    saved: (fields, record) => (valuesOf ? { ...record, ...valuesOf(fields, record, task) } : fields),
    describe: ({ path, mine, theirs }) => ({
      name: names[path[0]!] ?? '',
      mine: String(mine ?? ''),
      theirs: String(theirs ?? ''),
    }),
    take: (merged, now) => reenter(task, merged, now),
  }
}

/** Everything that the user sees of a record, on its details and in the fields. */
function textsOn(record: Row, source: Source, overlay?: Overlay): ShownText[] {
  if (!overlay) return source.texts?.(record) ?? []
  const saved = overlay.saved(merge(overlay.sidesOn(record)).record, record)
  const fields = overlay.sidesOn(saved).now
  const named = Object.entries(overlay.names ?? {}).map(([key, name]): ShownText => [name, fields[key] ?? ''])
  return [...(source.texts?.(saved) ?? []), ...named]
}

/** What one list of texts has more often than the other. */
function beyond(texts: ShownText[], others: ShownText[]): ShownText[] {
  const left = new Map<string, number>()
  for (const key of others.map(String)) left.set(key, (left.get(key) ?? 0) + 1)
  return texts.filter((text) => {
    const count = left.get(`${text}`) ?? 0
    left.set(`${text}`, count - 1)
    return count <= 0
  })
}

const rowsIn = (list: unknown) =>
  Array.isArray(list) && String(list.map((row) => JSON.stringify(row, (_, value) => value ?? '')).sort())

/** The record with its lists in their earlier order, if that is all that differs: a server may give them in any. */
const inOrderOf = (before: Row, record: Row): Row =>
  Object.fromEntries(
    Object.entries(record).map(([key, value]) => [
      key,
      Array.isArray(value) && rowsIn(value) === rowsIn(before[key]) ? before[key] : value,
    ]),
  )

/**
 * The lines in which a record doesn't say any more what the user has read. What isn't shown, such as a time stamp, would
 * only alarm whoever works alone.
 */
export function newsIn(record: Row, source: Source, overlay?: Overlay): string[] {
  const before = textsOn(source.seen, source, overlay)
  const now = textsOn(inOrderOf(source.seen, record), source, overlay)
  const [added, gone] = [beyond(now, before), beyond(before, now)]
  const countOf = (label: string, texts: ShownText[]) => texts.filter((text) => text[0] === label).length
  const removed = gone.filter(([label, text]) => text && countOf(label, gone) > countOf(label, added))
  const worded = (verb: string) => (each: ShownText) => {
    const label = withoutColon(each[0])
    return `${label && `${label}：`}${verb}${quoted(String(each[1]))}`
  }
  return [...new Set([...added.map(worded('现在是')), ...removed.map(worded('不再有'))])]
}
