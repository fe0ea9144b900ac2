import { markRaw, reactive } from 'vue'
import type { Screen } from '@/navigation'
import { perAccount } from '@/server/account'
import type { ApproveRecord, StartActivityInfo } from '@/server/api/flow'
import { justRead, type Entered } from '@/server/entered'
import { Refusal } from '@/server/errors'
import type { FileRecord } from '@/server/files'
import { unsent } from '@/server/unsent'
import type { TaskRef } from './approval/standing'
import type { Reading } from './reading'
import type { Removed } from './uploads'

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

type Row = Record<string, any>

/** What the handler has made of the record's photos. */
export interface TaskPhotos {
  relationID?: string
  /** The ids of the photos after the last change. */
  ids?: string[]
  removed?: Removed[]
  /** All that he has uploaded and not saved yet, even if it was taken off again. */
  own?: Removed[]
  /** Those that he has uploaded, as long as the server may not list them yet. They count all the same. */
  unlisted?: FileRecord[]
  /** How many there were when they were last read. */
  count?: number
}

/** What a handler has entered for his task. The phone keeps it until the task is decided. */
interface TaskInput {
  /** In the fields of the areas' parts (`ApprovalPart`). Each state names only those in which he has entered something. */
  entered?: Entered
  photos: TaskPhotos
  /** Without it, the part that shows and checks the input would be missing if the step can't be read the next time. */
  step?: StartActivityInfo
}

/** A task as the to-do list knows it. */
export interface ListedTask extends TaskRef {
  consulting?: boolean
}

/** Why a task can't be approved, only sent back or consulted on. */
export interface Barrier {
  reason: string
  /** Whoever can't send it back either, such as the record's author, may pass it on. */
  exceptAuthor?: boolean
}

/** A task whose details are open. */
export interface OpenTask extends ListedTask, TaskInput {
  reading: Reading
  /** The history as the details first read it. */
  history?: ApproveRecord[]
  /** Others have changed the record since the approval was opened. The way back leads past its screens to the details. */
  showsOld?: boolean
  barred?: Barrier
}

/** The task being decided, as the approval's screens share it. */
export interface Task extends OpenTask {
  payload: TaskCenterToken
  /** The record on which the approval's screens show what is entered. */
  record: Row
  next: NextHandlerEntry[]
  /** The `operationtype` that "通过" sends, such as 'next' or 'end'. */
  operationType: string
}

/** Why the user can't approve the task, if he can't. */
export const barrierOf = ({ barred, step }: OpenTask) =>
  barred?.exceptAuthor && step?.actbacktype === 'CanNot' ? undefined : barred?.reason

/** Whether the user was only consulted on the task: he gives an opinion, and the record stays with its handler. */
export const isConsulted = (task: OpenTask | Task) => 'operationType' in task && task.operationType === 'coordination'

let listed: ListedTask | undefined
let current: OpenTask | Task | undefined

/** Called when the to-do list opens a task. It discards all state of the previous one. */
export function beginTask(task: ListedTask) {
  listed = task
  current = undefined
}

/** For so long a task that is over stays out of the to-do list, whatever that says. */
const listedFor = 60_000

/** The tasks that were decided or handed on lately, by id. */
const ended = perAccount(() => reactive(new Map<string, TaskRef & { at: number }>()))

/** Notes that the task was decided or handed on. */
export const endTask = (task: TaskRef) =>
  void ended().set(task.id, { ...(listed?.id === task.id ? listed : task), at: Date.now() })

/** Whether a row of the to-do list is out of date. A task that has come back is at another step, or was sent anew. */
export function hasEnded({ id, activity, sentAt }: TaskRef): boolean {
  const task = ended().get(id)
  if (!task || Date.now() > task.at + listedFor) return false
  return (task.activity ?? activity) === activity && (task.sentAt ?? sentAt) === sentAt
}

/** A task may keep its id at the next step, where other things are entered. */
const inputOf = ({ id, activity }: TaskRef) => unsent<TaskInput>(`input ${id} ${activity ?? ''}`)

export function note(task: OpenTask, input: Partial<TaskInput>) {
  const { entered, photos, step } = Object.assign(task, input)
  inputOf(task).keep({ entered, photos, step })
}

/** These members of a record, which may leave out what is empty. */
export const whole = (record: Row, members: string[]): Row =>
  Object.fromEntries(members.map((member) => [member, record[member] ?? null]))

/**
 * Notes what the handler has entered in some fields. It stays on the phone until the task is decided, even if its screens
 * are closed. `shown` is what the fields show without it.
 */
export function enter(task: Task, values: Row, shown: Row = task.record) {
  const { mine, ...rest } = task.entered ?? { ...justRead({}), mine: {} }
  const before = whole(shown, Object.keys(values))
  const known = { read: { ...before, ...rest.read }, held: { ...before, ...rest.held } }
  note(task, { entered: { ...rest, ...known, mine: { ...mine, ...values } } })
}

export const forgetEntries = (task: TaskRef) => inputOf(task).forget()

/** Gives the task for "去审批", with what its details have loaded. `name` is used only if no to-do row gave one. */
export function takeUp({ reading, history, ...task }: TaskRef & Pick<OpenTask, 'reading' | 'history'>): OpenTask {
  if (current?.id !== task.id) {
    const row = listed?.id === task.id ? listed : task
    current = reactive<OpenTask>({
      ...row,
      reading,
      photos: {},
      ...inputOf(row).read(),
    })
  }
  current.history ??= history
  return Object.assign(current, { reading: markRaw(reading), barred: undefined })
}

/** Opens the approval screen. What the handler entered at an earlier visit is shown there again. */
export async function openApproval(screen: Screen, task: OpenTask, payload: TaskCenterToken) {
  if (screen.closed) return
  Object.assign(task, { payload, record: task.reading.held(), showsOld: false, next: [], operationType: '' })
  await screen.open('pageJ/Task/todo', { entityID: payload.filseId, taskID: payload.taskid })
}

/** The current task. Throws if it isn't the one with this id, because another has been opened since. */
export function taskOf(id: string | undefined): Task {
  if (!current || !('payload' in current) || current.id !== id) throw new Refusal('任务已失效，请从待办列表重新打开')
  return current
}

/** Whether the user hasn't decided the task or opened it anew since. */
export const isWorkedOn = (task: OpenTask) => task === current && !hasEnded(task)

/** For a to-do list that opens above a decision. The function that it gives takes the decision's task up again. */
export function setTaskAside(): () => void {
  const aside = { listed, current }
  return () => void ({ listed, current } = aside)
}
