import { markRaw, reactive } from 'vue'
import type { Screen } from '@/navigation'
import type { ApproveRecord, StartActivityInfo } from '@/server/api/flow'
import { Refusal } from '@/server/errors'
import type { TaskRef } from './approval/standing'

/** What a record's details hand over to its approval; the flow engine takes it as it is. */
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

/** One reading of a task's record by its details. */
export interface Source {
  /** Reads the record anew. */
  read: () => Promise<Record<string, any>>
  /** The record as it was read, or as the handler last saved it. */
  seen: Record<string, any>
  /** The handler has sent a save since, so a difference needn't be somebody else's work. */
  written?: boolean
  /** The details no longer show what the server holds, and read it again when they come to the front. */
  outdated?: boolean
}

/** The task being decided, as its screens share it. */
export interface Task extends TaskRef {
  payload: TaskCenterToken
  /** The record as its details read it. */
  record: Record<string, any>
  source: Source
  /** The history as the details first read it. */
  history?: ApproveRecord[]
  /** What the handler entered in the form part of the record kind. It stays until another task is opened. */
  values: Record<string, any>
  /** What a part needs besides to show those entries again, such as the list of photos. It is never sent. */
  kept: Record<string, any>
  /** The values that the parts began with, and those that were last saved, as JSON text. */
  untouched: string
  stored?: string
  /** Why the task may only be sent back or consulted on. */
  barred?: string
  next: NextHandlerEntry[]
  /** What an approval is submitted as. */
  operationType: string
  /** The step that the task stands at, once it is known. */
  step?: StartActivityInfo
  consulting?: boolean
}

let current: Task | undefined

/** Called when the to-do list opens a task: nothing of an earlier one is left. */
export function beginTask(row: Pick<Task, 'id' | 'name' | 'activity' | 'consulting'>) {
  current = reactive({ ...row, values: {}, kept: {}, untouched: '{}' } as Task)
}

export const isTouched = ({ values, untouched }: Task) => JSON.stringify(values) !== untouched
export const hasUnsaved = (task: Task) => isTouched(task) && JSON.stringify(task.values) !== task.stored

/** The task that "去审批" was pressed for, with what its details have read. `name` serves where no to-do row gave one. */
export function takeUp({
  id,
  name,
  recordId,
  history,
  source,
}: Pick<Task, 'id' | 'name' | 'recordId' | 'history' | 'source'>): Task {
  if (current?.id !== id) beginTask({ id, name })
  current!.history ??= history
  return Object.assign(current!, { recordId, source: markRaw(source), barred: undefined })
}

/** Opens the approval screen. What the handler entered at an earlier visit is shown there again. */
export async function openApproval(screen: Screen, task: Task, payload: TaskCenterToken) {
  if (screen.closed) return
  Object.assign(task, { payload, record: JSON.parse(payload.condition), next: [], operationType: '' })
  await screen.open('pageJ/Task/todo', { entityID: payload.filseId, taskID: payload.taskid })
}

/** The task that a screen was opened for; never another one that was opened since. */
export function taskOf(id: string | undefined): Task {
  if (!current?.payload || current.id !== id) throw new Refusal('任务已失效，请从待办列表重新打开')
  return current
}
