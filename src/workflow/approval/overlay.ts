import type { Screen } from '@/navigation'
import { justRead, merge, quoted, renewed, type Described, type Entered, type Shape } from '@/server/entered'
import { Cancelled, Refusal } from '@/server/errors'
import { withoutColon } from '@/ui/label'
import { note, whole, type Task } from '../handover'
import { changesOf, type Reading, type ShownText } from '../reading'
import type { ApprovalPart } from './parts'

type Row = Record<string, any>

/** What the user has entered for a task, and how it is laid on the record as it is by then. */
export interface Overlay {
  shape?: Shape
  /** What he has entered, and what his fields would show of this record without it. */
  on: (record: Row) => { entered: Entered; now: Row }
  /** The record with its merged fields. */
  saved: (fields: Row, record: Row) => Row
  /** The names of the fields. */
  names?: Row
  describe: Described
  /** His fields show the record as it is `now`. */
  take: (entered: Entered) => void
}

/** What the handler has entered in the fields of an area's part. */
export function overlayOf({ names = {}, fieldsOf, valuesOf }: ApprovalPart, task: Task): Overlay {
  return {
    names,
    on(record) {
      const now = fieldsOf ? fieldsOf(record, task) : record
      const { read, held, lost, mine, ...rest } = task.entered ?? { ...justRead({}), mine: {} }
      const before = { ...now, ...read }
      const entered = {
        read: before,
        held: { ...before, ...held },
        mine: { ...now, ...mine },
        lost: lost.map((save) => ({ ...save, record: { ...before, ...save.record } })),
        ...rest,
      }
      return { entered, now }
    },
    saved: (fields, record) => (valuesOf ? { ...record, ...valuesOf(fields, record, task) } : fields),
    describe: ({ path, mine, theirs }) => ({
      name: names[path[0]!] ?? '',
      mine: String(mine ?? ''),
      theirs: String(theirs ?? ''),
    }),
    take({ read, held, lost, mine, ...rest }) {
      const own = Object.keys(task.entered?.mine ?? {})
      const ofOwn = (fields: Row) => whole(fields, own)
      const saves = lost.map((save) => ({ ...save, record: ofOwn(save.record) }))
      note(task, { entered: { read: ofOwn(read), held: ofOwn(held), lost: saves, mine: ofOwn(mine), ...rest } })
    },
  }
}

/** The fields show what was entered on the record as an answer has it. */
export function showOn(answer: Row, { on, take, shape }: Overlay) {
  const { entered, now } = on(answer)
  take(renewed(entered, now, shape))
}

/** The fields show what was entered at an earlier visit on the record as it is by now. */
export function resume(part: ApprovalPart, task: Task) {
  const loaded = task.reading.asLoaded()
  if (task.entered && loaded) showOn(loaded, overlayOf(part, task))
}

/** What others have changed in a record since the user has opened it, for a dialog. */
export const changedSince = (news: string[]) => ({
  title: '这条记录和您打开时不同',
  message: news.join('\n'),
  messageAlign: 'left' as const,
})

/** What the flow's conditions read: the record by now, beside the data of handler and creator. */
export function conditionWith(
  { payload, record: before, reading: { condition = (record) => record } }: Task,
  record: Row,
) {
  const changes = changesOf(condition(before) as Row, condition(record) as Row)
  return JSON.stringify({ ...JSON.parse(payload.condition), ...changes })
}

/**
 * Discards what the handler has entered, and shows the record as it is by then. Gives what that says otherwise than its
 * details. The server still lists the photos that he has uploaded, so they count as taken off, unless he has saved them
 * before a decision that failed.
 */
export async function startOver(task: Task, screen: Screen): Promise<string[]> {
  const { reading } = task
  const answer = await reading.ask()
  if (screen.closed) throw new Cancelled()
  // What he has saved himself must not stay out of sight.
  if (!answer && !reading.asLoaded()) throw new Refusal('无法读取这条记录的最新内容')
  const news = answer ? newsIn(answer, reading) : []
  if (answer) reading.take(answer)
  task.payload.condition = conditionWith(task, reading.held())
  task.record = reading.held()
  const { relationID, ids, own } = task.photos
  const others = ids?.filter((id) => !own?.some((photo) => photo.id === id))
  note(task, { entered: undefined, photos: own ? { relationID, ids: others, own, removed: own } : {} })
  return news
}

/** Everything that the user sees of a record, on its details and in the fields. */
function textsOn(record: Row, reading: Reading, overlay?: Overlay): ShownText[] {
  if (!overlay) return reading.texts?.(record) ?? []
  const { entered, now } = overlay.on(record)
  const saved = overlay.saved(merge(entered, now, overlay.shape).record, record)
  const fields = overlay.on(saved).now
  const texts = reading.texts?.(saved) ?? []
  const isShown = (name: string) => texts.some(([label]) => label.startsWith(name))
  const named = Object.entries(overlay.names ?? {}).filter(([, name]) => !isShown(name))
  return [...texts, ...named.map(([key, name]): ShownText => [name, fields[key] ?? ''])]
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

/**
 * The lines in which a record doesn't say any more what the user has read. What isn't shown, such as a time stamp, would
 * only alarm whoever works alone.
 */
export function newsIn(answer: Row, reading: Reading, overlay?: Overlay): string[] {
  const [before, now] = [reading.held(), reading.heldIn(answer)].map((record) => textsOn(record, reading, overlay)) as [
    ShownText[],
    ShownText[],
  ]
  const [added, gone] = [beyond(now, before), beyond(before, now)]
  const countOf = (label: string, texts: ShownText[]) => texts.filter((text) => text[0] === label).length
  const removed = gone.filter(([label, text]) => text && countOf(label, gone) > countOf(label, added))
  const worded = (verb: string, others: ShownText[]) => (each: ShownText) => {
    const label = withoutColon(each[0])
    const other = others.find((text) => text[0] === each[0])?.[1] ?? ''
    return `${label && `${label}：`}${verb}${quoted(String(each[1]), String(other))}`
  }
  return [...new Set([...added.map(worded('现在是', gone)), ...removed.map(worded('不再有', added))])]
}
