import { markRaw, reactive } from 'vue'
import type { Screen } from '@/navigation'
import type { ApproveRecord, StartActivityInfo } from '@/server/api/flow'
import { Refusal } from '@/server/errors'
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

/** The task's record as the details loaded it, and the way to load it again. */
export interface Source {
  /** Reads the record anew. */
  read: () => Promise<Record<string, any>>
  /** The record as it was read, or as the handler last saved it. */
  seen: Record<string, any>
  /** The handler has saved since, so a difference needn't be somebody else's change. */
  written?: boolean
  /** The details are out of date, and reload when the user returns to them. */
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
  /** The handler's input in the area's part (`ApprovalPart`). It stays until another task is opened. */
  values: Record<string, any>
  /** Other state that a part needs to show that input again, such as the list of photos. It is never sent. */
  kept: Record<string, any>
  /** `values` as JSON: `untouched` as the parts began, and `stored` as they were last saved. */
  untouched: string
  stored?: string
  /** If set, the task can't be approved, only sent back or consulted on. The text is the reason shown. */
  barred?: string
  next: NextHandlerEntry[]
  /** The `operationtype` that "通过" sends, such as 'next' or 'end'. */
  operationType: string
  /** The step that the task stands at, once it is known. */
  step?: StartActivityInfo
  consulting?: boolean
}

let current: Task | undefined

/** Called when the to-do list opens a task. It discards all state of the previous one. */
export function beginTask(row: Pick<Task, 'id' | 'name' | 'activity' | 'consulting'>) {
  current = reactive({ ...row, values: {}, kept: {}, untouched: '{}' } as Task)
}

export const isTouched = ({ values, untouched }: Task) => JSON.stringify(values) !== untouched
export const hasUnsaved = (task: Task) => isTouched(task) && JSON.stringify(task.values) !== task.stored

/** Gives the task for "去审批", with what its details have loaded. `name` is used only if no to-do row gave one. */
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

/** The current task. Throws if it isn't the one with this id, because another has been opened since. */
export function taskOf(id: string | undefined): Task {
  if (!current?.payload || current.id !== id) throw new Refusal('任务已失效，请从待办列表重新打开')
  return current
}
