import type { Screen } from '@/navigation'
import { Cancelled } from '@/server/errors'
import { confirmed, tell } from '@/ui/confirmed'
import { whileLoading } from '@/ui/feedback'
import { endTask, isConsulted, type OpenTask } from '../handover'
import { conclude, findArrived, userVouchesFor } from './aftermath'
import { decisionNames, unansweredOf, type Attempt } from './attempts'
import { isListed, lookAt, seemingDecided, unlessFailed, type Sight } from './standing'

// Every save and every decision for a task calls `clearToWrite` just before it is sent.

type Row = Record<string, any>

/** The task can't be worked on any longer. Its screens catch this with `leaveIfOver`. */
export class TaskOver extends Error {
  constructor(
    /** The user's own unanswered decision that has ended it, or that may have. */
    readonly by: { arrived?: Attempt; doubted?: Attempt } = {},
  ) {
    super('the task has moved on')
  }
}

/** Thrown when the record has changed, and the user wants to read it again before deciding. */
export class LookAgain extends Cancelled {}

/** Tells the user what has become of the task, and completes an earlier decision that turns out to have arrived. */
async function explainEnd({ by: { arrived, doubted } }: TaskOver, screen: Screen) {
  if (arrived) {
    await conclude(arrived)
    const message = `您上次的“${decisionNames[arrived.kind]}”已经生效，此后填写的内容没有提交。`
    await tell({ title: '已提交成功', message }, screen)
  } else if (!doubted)
    await tell({ title: '任务已办理', message: '该任务已被办理或已转给他人，本次内容没有提交。' }, screen)
  else if (await userVouchesFor(doubted, screen)) await conclude(doubted)
}

/**
 * For a screen's `catch`. It explains a `TaskOver` and closes `depth` screens. Any other error is rethrown. If the user
 * has left the screen, the to-do list does the rest.
 */
export async function leaveIfOver(error: unknown, screen: Screen, depth: number) {
  if (!(error instanceof TaskOver)) throw error
  if (screen.closed) return
  await explainEnd(error, screen)
  screen.back(depth)
}

/** Throws `TaskOver` if the task is no longer open. Otherwise gives an unanswered decision that may have arrived. */
async function judge(task: OpenTask, sight: Sight): Promise<Attempt | undefined> {
  const found = await findArrived(task.id, sight)
  if (!found.arrived && sight.standing !== 'gone') return found.doubted
  endTask(task)
  throw new TaskOver(found)
}

/** Throws `TaskOver` if the task is no longer open. This is only an early warning, so failed requests are ignored. */
export async function noticeEnd(task: OpenTask) {
  if (!unansweredOf(task.id).length && (await isListed(task).catch(unlessFailed)) !== false) return
  const sight = await lookAt(task, task.history).catch(unlessFailed)
  if (sight) await judge(task, sight)
}

/** A record's flow state stands in a field that ends in "State", and 7 means approved. */
const approvedSince = (before: Row, now: Row) =>
  Object.keys(now).some((key) => key.endsWith('State') && now[key] == 7 && before[key] != 7)

/** The members in which `now` differs from `before`. */
const changesOf = (before: Row, now: Row): Row =>
  Object.fromEntries(
    Object.entries(now).filter(([key, value]) => JSON.stringify(value) !== JSON.stringify(before[key])),
  )

const questions = {
  doubted: '上次提交后没有收到服务器的答复，无法确认是否已经生效。再次提交可能重复办理，或覆盖已审批的内容。',
  unknown: '无法确认该任务是否仍待您办理。如果它已被办理，继续提交可能覆盖已审批的内容。',
  unread: '无法读取这条记录的最新内容。如果它已被他人修改，继续提交会覆盖这些修改。',
  changed: '这条记录在您打开后已被修改。继续提交，将把您填写的内容保存到修改后的记录中。',
}
type Question = keyof typeof questions

export async function goOnDespite(question: Question, screen: Screen) {
  const changed = question === 'changed'
  const buttons = { confirmButtonText: '仍要提交', cancelButtonText: changed ? '重新查看' : '暂不提交' }
  if (!(await confirmed({ message: questions[question], ...buttons }, screen)))
    throw changed ? new LookAgain() : new Cancelled()
}

/** Loads the task's record again. An empty response gives undefined, so that it is never saved as the record. */
async function readRecord({ source }: OpenTask) {
  const record = await source.read().catch(unlessFailed)
  return Object.values(record ?? {}).some((value) => value !== null) ? record : undefined
}

/**
 * Those changes by others that the user has to know of. A handler answers for the whole record. Of several who are
 * consulted at once each may add something, so they are only told of what their own values would replace.
 */
function newsFor(task: OpenTask, changes: Row, renewed: Row): string[] {
  if (!isConsulted(task)) return Object.keys(changes)
  return Object.keys(changesOf(task.values, changes)).filter((key) => key in task.values && !(key in renewed))
}

async function inspect(task: OpenTask, saves: boolean, renew: () => Promise<Row>) {
  const renewing = renew()
  const [sight, record, renewed] = await Promise.all([
    lookAt(task, task.history),
    saves ? readRecord(task) : undefined,
    renewing.catch(() => ({})),
  ])
  const { seen, written } = task.source
  if (record && approvedSince(seen, record)) sight.standing = seemingDecided(sight.listed)
  const changed = !!record && !written && newsFor(task, changesOf(seen, record), renewed).length > 0
  if (changed) task.source.outdated = true
  const doubts: (Question | false)[] = [
    (await judge(task, sight)) ? 'doubted' : sight.standing === 'unknown' && 'unknown',
    saves && !record && 'unread',
    changed && 'changed',
  ]
  // If it has failed, that is said after the checks, which may already have ended the task.
  return { history: sight.history, record, renewing, doubts }
}

/**
 * Returns once the task has been checked to be open, or the user has chosen to go on although that is uncertain. With
 * `saves`, it also gives the server's current record, so that no stale value is written back. For the same reason `renew`,
 * which reads the values that others may have added to, runs beside every check.
 */
export async function clearToWrite(
  task: OpenTask,
  saves: boolean,
  waiting: string,
  screen: Screen,
  renew = async (): Promise<Row> => ({}),
) {
  const accepted = new Set<Question>()
  // A dialog may stay open for minutes, so the task is checked again after each answer.
  while (!screen.closed) {
    const { history, record, renewing, doubts } = await whileLoading(waiting, () => inspect(task, saves, renew))
    const question = doubts.find((doubt) => doubt && !accepted.has(doubt))
    if (!question) return { history, renewing, record: record ?? task.source.seen }
    await goOnDespite(question, screen)
    accepted.add(question)
  }
  throw new Cancelled()
}

/** Saves what was entered for a task on top of the record as it is now. */
export async function saveForTask(
  task: OpenTask,
  entered: Row,
  save: (record: Row) => Promise<unknown>,
  screen: Screen,
) {
  const { record } = await clearToWrite(task, true, '保存中...', screen)
  await screen.write(() => whileLoading('保存中...', () => write(task, { ...record, ...entered }, save)))
}

/** Saves, and first notes that the record may now differ by the user's own doing, even if the response is lost. */
export function write({ source }: OpenTask, record: Row, save: (record: Row) => Promise<unknown>) {
  source.written = true
  source.seen = JSON.parse(JSON.stringify(record))
  return save(record)
}
