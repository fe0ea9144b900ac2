import { markRaw, reactive } from 'vue'
import type { Screen } from '@/navigation'
import type { ApproveRecord, StartActivityInfo } from '@/server/api/flow'
import { pick, type Entered } from '@/server/entered'
import { Refusal } from '@/server/errors'
import { unsent } from '@/server/unsent'
import type { TaskRef } from './approval/standing'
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

export type ShownText = [label: string, text: string]

/** The task's record as the details loaded it, and the way to load it again. */
export interface Source {
  /** Reads the record anew. */
  read: () => Promise<Record<string, any>>
  /** The record as the user knows it: as he has read it, or as he has sent it last. */
  seen: Record<string, any>
  /** The record as the server holds it, for all that is known. By default as `seen`. */
  held?: Record<string, any>
  /** What the details show of a record. */
  texts?: (record: Record<string, any>) => ShownText[]
  /** What the flow's conditions read of a record, if that isn't the record itself. */
  condition?: (record: Record<string, any>) => unknown
  /** The handler has saved since, so a difference needn't be somebody else's change. */
  written?: boolean
  /** What the server has made of his save couldn't be read. Its own form of a value is no news. */
  unread?: boolean
  /** The details are out of date, and reload when the user returns to them. */
  outdated?: boolean
  /** Others have changed the record, so the approval's screens show it as it was. The way back leads to the details. */
  changed?: boolean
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
  /** How many there were when they were last read. */
  count?: number
}

/** What a handler has entered for his task. The phone keeps it until the task is decided. */
interface Input {
  /** In the fields of the areas' parts (`ApprovalPart`). Each state names only those in which he has entered something. */
  entered?: Required<Entered>
  photos: TaskPhotos
  /** Without it, the part that shows and checks the input would be missing if the step can't be read the next time. */
  step?: StartActivityInfo
}

/** A task as the to-do list knows it. */
export interface ListedTask extends TaskRef {
  consulting?: boolean
  /** It no longer waits for the user, so its row leaves the to-do list, even before that is loaded again. */
  over?: boolean
}

/** Why a task can't be approved, only sent back or consulted on. */
export interface Barrier {
  reason: string
  /** Whoever can't send it back either, such as the record's author, may pass it on. */
  exceptAuthor?: boolean
}

/** A task whose details are open. */
export interface OpenTask extends ListedTask, Input {
  source: Source
  /** The history as the details first read it. */
  history?: ApproveRecord[]
  barred?: Barrier
}

/** The task being decided, as the approval's screens share it. */
export interface Task extends OpenTask {
  payload: TaskCenterToken
  /** The record as its details read it. */
  record: Row
  next: NextHandlerEntry[]
  /** The `operationtype` that "通过" sends, such as 'next' or 'end'. */
  operationType: string
}

/** The record was read. How it differs from before is no news to the user: he is told, or has saved it himself. */
export const noteSeen = (source: Source, seen: Row) =>
  Object.assign(source, { seen, held: seen, written: false, unread: false })

export const heldBy = ({ source: { seen, held = seen } }: OpenTask) => held

/** Why the user can't approve the task, if he can't. */
export const barrierOf = ({ barred, step }: OpenTask) =>
  barred?.exceptAuthor && step?.actbacktype === 'CanNot' ? undefined : barred?.reason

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

/** A task may keep its id at the next step, where other things are entered. */
const inputOf = ({ id, activity }: TaskRef) => unsent<Input>(`input ${id} ${activity ?? ''}`)

export function note(task: OpenTask, input: Partial<Input>) {
  const { entered, photos, step } = Object.assign(task, input)
  inputOf(task).keep({ entered, photos, step })
}

/**
 * Notes what the handler has entered in some fields. It stays on the phone until the task is decided, even if its screens
 * are closed. `shown` is what the fields show without it.
 */
export function enter(task: Task, values: Row, shown: Row = task.record) {
  const { mine, ...rest } = task.entered ?? { read: {}, shown: {}, mine: {}, sent: [], open: [] }
  const before = pick(shown, Object.keys(values))
  const known = { read: { ...before, ...rest.read }, shown: { ...before, ...rest.shown } }
  note(task, { entered: { ...rest, ...known, mine: { ...mine, ...values } } })
}

export const forgetEntries = (task: TaskRef) => inputOf(task).forget()

/** Gives the task for "去审批", with what its details have loaded. `name` is used only if no to-do row gave one. */
export function takeUp({ source, history, ...task }: TaskRef & Pick<OpenTask, 'source' | 'history'>): OpenTask {
  if (current?.id !== task.id) {
    const row = listed?.id === task.id ? listed : task
    current = reactive<OpenTask>({
      ...row,
      source,
      photos: {},
      ...inputOf(row).read(),
    })
  }
  current.history ??= history
  return Object.assign(current, { source: markRaw(source), barred: undefined })
}

/** Opens the approval screen. What the handler entered at an earlier visit is shown there again. */
export async function openApproval(screen: Screen, task: OpenTask, payload: TaskCenterToken) {
  if (screen.closed) return
  Object.assign(task, { payload, record: heldBy(task), next: [], operationType: '' })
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
