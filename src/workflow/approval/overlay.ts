import { merge, quoted, type Described, type Sides } from '@/server/merge'
import { reenter, type OpenTask, type ShownText, type Task } from '../handover'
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

/** What the handler has entered in the fields of an area's part. */
export function overlayOf({ names = {}, fieldsOf, valuesOf }: ApprovalPart, task: Task): Overlay {
  return {
    names,
    sidesOn(record) {
      const now = fieldsOf ? fieldsOf(record, task) : record
      return { read: { ...now, ...task.replaced }, mine: { ...now, ...task.values }, now }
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
function textsOn(record: Row, { source }: OpenTask, overlay?: Overlay): ShownText[] {
  if (!overlay) return source.texts?.(record) ?? []
  const saved = overlay.saved(merge(overlay.sidesOn(record)).record, record)
  const fields = overlay.sidesOn(saved).now
  const named = Object.entries(overlay.names ?? {}).map(([key, name]): ShownText => [name, fields[key] ?? ''])
  return [...(source.texts?.(saved) ?? []), ...named]
}

/**
 * The lines in which a record doesn't say any more what the user has read. What isn't shown, such as a time stamp, would
 * only alarm whoever works alone.
 */
export function newsIn(record: Row, task: OpenTask, overlay?: Overlay): string {
  const [before, now] = [task.source.seen, record].map((each) => textsOn(each, task, overlay)) as [
    ShownText[],
    ShownText[],
  ]
  const missingIn = (texts: ShownText[]) => (text: ShownText) => !texts.some((other) => `${other}` === `${text}`)
  const gone = before.filter(missingIn(now)).filter(([label]) => !now.some(([other]) => other === label))
  const lines = [...now.filter(missingIn(before)), ...gone.map(([label]): ShownText => [label, ''])]
  const worded = ([label, text]: ShownText) => `${label.replace(/[:：]\s*$/, '')}：现在是${quoted(String(text))}`
  return [...new Set(lines.map(worded))].join('\n')
}
