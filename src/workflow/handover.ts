import { reactive } from 'vue'
import type { Screen } from '@/navigation'
import type { StartActivityInfo } from '@/server/api/flow'
import { Refusal } from '@/server/errors'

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

/** The task being decided, as its screens share it. */
export interface Task {
  id: string
  /** The to-do row's name, which the decisions send. */
  name: string
  payload: TaskCenterToken
  /** The record as its details read it. */
  record: Record<string, any>
  /** What the handler entered in the form part of the record kind. */
  values: Record<string, any>
  next: NextHandlerEntry[]
  /** What an approval is submitted as. */
  operationType: string
  /** The step that the task stands at, once it is known. */
  step?: StartActivityInfo
}

let current: Task | undefined

/** Called when the to-do list opens a task: nothing of an earlier one is left. */
export function beginTask(id: string, name: string) {
  current = reactive({ id, name } as Task)
}

/** "去审批" of every record. It starts from the record: nothing of an earlier visit is saved unseen. */
export async function openApproval(screen: Screen, payload: TaskCenterToken) {
  if (screen.closed) return
  if (current?.id !== payload.taskid) beginTask(payload.taskid, payload.taskname)
  Object.assign(current!, {
    payload,
    record: JSON.parse(payload.condition),
    values: {},
    next: [],
    operationType: '',
    step: undefined,
  })
  await screen.open('pageJ/Task/todo', { entityID: payload.filseId, taskID: payload.taskid })
}

/** The task that a screen was opened for; never another one that was opened since. */
export function taskOf(id: string | undefined): Task {
  if (!current?.payload || current.id !== id) throw new Refusal('任务已失效，请从待办列表重新打开')
  return current
}
