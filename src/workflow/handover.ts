import { markRaw, reactive } from 'vue'
import type { Screen } from '@/navigation'
import type { ApproveRecord, StartActivityInfo } from '@/server/api/flow'
import { Refusal } from '@/server/errors'
import { unsent } from '@/server/unsent'
import type { TaskRef } from './approval/standing'

/** What a record's details hand to the approval. It is the body of the next-step request, and no session token. */
export interface TaskCenterToken {
  clientid: string
  companyid: string
  /** The record as it was read, as JSON text. */
  condition: string
  filseId: string
  projectid?: string
  solutionid: string | null
  taskid: string
  taskname: string
  templatecode: string
  user_id: string
}

/** A step that follows, its candidates and the handler chosen among them. */
export interface NextHandlerEntry {
  nodeid: string
  username: string
  userid: string
  activityid: string
  nodename: string
  disabled: boolean
  children: { id: string; text: string; disabled: boolean }[]
  actityid?: string
}

export type ShownText = [label: string, text: string]

/** The task's record as the details loaded it, and the way to load it again. */
export interface Source {
  /** Reads the record anew. */
  read: () => Promise<Record<string, any>>
  /** The record as it was read, or as the handler last saved it. */
  seen: Record<string, any>
  /** What the details show of a record. */
  texts?: (record: Record<string, any>) => ShownText[]
  /** The handler has saved since, so a difference needn't be somebody else's change. */
  written?: boolean
  /** The details are out of date, and reload when the user returns to them. */
  outdated?: boolean
}

type Row = Record<string, any>

/** A task as the to-do list knows it. */
export interface ListedTask extends TaskRef {
  consulting?: boolean
  /** It no longer waits for the user, so its row leaves the to-do list, even before that is loaded again. */
  over?: boolean
}

/** A task whose details are open. */
export interface OpenTask extends ListedTask {
  source: Source
  /** The history as the details first read it. */
  history?: ApproveRecord[]
  /** What the handler has entered in the fields of the areas' parts (`ApprovalPart`). */
  values: Row
  /** What these fields showed before he first changed them. */
  replaced: Row
  /** What he has saved in them before a decision that failed. It may have arrived even if the answer was lost. */
  saved: Row
  /** Other state that a part needs to show the handler's input again, such as removed photos. It is never sent. */
  kept: Row
  /** The handler has entered something, so `values` are no longer those that the parts began with. */
  entered?: boolean
  /** What the parts last added to the record, as JSON. */
  stored?: string
  /** If set, the task can't be approved, only sent back or consulted on. The text is the reason shown. */
  barred?: string
}

/** The task being decided, as the approval's screens share it. */
export interface Task extends OpenTask {
  payload: TaskCenterToken
  /** The record as its details read it. */
  record: Row
  next: NextHandlerEntry[]
  /** The `operationtype` that "通过" sends, such as 'next' or 'end'. */
  operationType: string
  /** The step that the task stands at, once it is known. */
  step?: StartActivityInfo
}

/** Whether the user was only consulted on the task: he gives an opinion, and the record stays with its handler. */
export const isConsulted = (task: OpenTask | Task) => 'operationType' in task && task.operationType === 'coordination'

let listed: ListedTask | undefined
let current: OpenTask | Task | undefined

/** Called when the to-do list opens a task. It discards all state of the previous one. */
export function beginTask(task: ListedTask): ListedTask {
  listed = reactive(task)
  current = undefined
  return listed
}

/** Notes that the task was decided or handed on. */
export function endTask({ id }: TaskRef) {
  if (listed?.id === id) listed.over = true
}

type Entered = Pick<Task, 'values' | 'replaced' | 'saved' | 'kept' | 'entered' | 'step'>

/**
 * A task may keep its id at the next step, where other things are entered. The step is kept too, because without it the
 * part that shows and checks the entries would be missing if the step can't be read at the next visit.
 */
const entriesOf = ({ id, activity }: TaskRef) => unsent<Entered>(`entries ${id} ${activity ?? ''}`)

function note(task: Task, entries: Partial<Entered>) {
  const { values, replaced, saved, kept, entered, step } = Object.assign(task, entries)
  entriesOf(task).keep({ values, replaced, saved, kept, entered, step })
}

const membersOf = (row: Row, values: Row) => Object.fromEntries(Object.keys(values).map((key) => [key, row[key]]))

/**
 * Notes the handler's input. It stays on the phone until the task is decided, even if its screens are closed. `shown` is
 * what its fields show without it.
 */
export const enter = (task: Task, values: Row, shown: Row = task.record) =>
  note(task, { values, replaced: { ...membersOf(shown, values), ...task.replaced }, entered: true })

/** Notes the input as it was merged with what its fields show `now`. */
export const reenter = (task: Task, merged: Row, now: Row) =>
  note(task, { values: membersOf(merged, task.values), replaced: membersOf(now, task.values) })

/** Notes what the fields show of a record that is about to be saved. */
export const noteSave = (task: Task, shown: Row) => note(task, { saved: membersOf(shown, task.values) })

export const forgetEntries = (task: TaskRef) => entriesOf(task).forget()

/** `kept` is what has to be known of them all the same. */
export const discardEntries = (task: Task, kept: Row = {}) =>
  note(task, { values: {}, replaced: {}, kept, entered: false })

/** Gives the task for "去审批", with what its details have loaded. `name` is used only if no to-do row gave one. */
export function takeUp({ source, history, ...task }: TaskRef & Pick<OpenTask, 'source' | 'history'>): OpenTask {
  if (current?.id !== task.id) {
    const row = listed?.id === task.id ? listed : task
    current = reactive<OpenTask>({
      ...row,
      source,
      values: {},
      replaced: {},
      saved: {},
      kept: {},
      ...entriesOf(row).read(),
    })
  }
  current.history ??= history
  return Object.assign(current, { source: markRaw(source), barred: undefined })
}

/** Opens the approval screen. What the handler entered at an earlier visit is shown there again. */
export async function openApproval(screen: Screen, task: OpenTask, payload: TaskCenterToken) {
  if (screen.closed) return
  Object.assign(task, { payload, record: JSON.parse(payload.condition), next: [], operationType: '' })
  await screen.open('pageJ/Task/todo', { entityID: payload.filseId, taskID: payload.taskid })
}

/** The current task. Throws if it isn't the one with this id, because another has been opened since. */
export function taskOf(id: string | undefined): Task {
  if (!current || !('payload' in current) || current.id !== id) throw new Refusal('任务已失效，请从待办列表重新打开')
  return current
}

/** For a to-do list that opens above a decision. The function that it gives takes the decision's task up again. */
export function setTaskAside(): () => void {
  const aside = { listed, current }
  return () => void ({ listed, current } = aside)
}
