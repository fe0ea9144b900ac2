import type { Screen } from '@/navigation'
import { Cancelled, unlessFailed } from '@/server/errors'
import { merge, renewed, winnerIn } from '@/server/entered'
import { confirmed, tell } from '@/ui/confirmed'
import { toast, whileLoading } from '@/ui/feedback'
import { endTask, type OpenTask } from '../handover'
import { conclude } from './aftermath'
import { decisionNames, isConsultation, unansweredOf, type Attempt } from './attempts'
import type { Reading } from '../reading'
import { findArrived, userVouchesFor } from './leftovers'
import { changedSince, newsIn, type Overlay } from './overlay'
import { isListed, lookAt, seemingDecided, type Sight } from './standing'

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

/**
 * Throws `TaskOver` if the task is no longer open, or if an unanswered decision has arrived. Otherwise gives one that may
 * have.
 */
async function judge(task: OpenTask, sight: Sight): Promise<Attempt | undefined> {
  const found = await findArrived(task.id, sight)
  if (!found.arrived && sight.standing !== 'gone') return found.doubted
  if (sight.standing === 'gone' || !isConsultation(found.arrived!)) endTask(task)
  throw new TaskOver(found)
}

/** Throws `TaskOver` if the task is no longer open. This is only an early warning, so failed requests are ignored. */
export async function noticeEnd(task: OpenTask) {
  if (!unansweredOf(task.id).length && (await isListed(task).catch(unlessFailed)) !== false) return
  const sight = await lookAt(task, task.history).catch(unlessFailed)
  if (sight) await judge(task, sight)
}

const questions = {
  doubted: '上次提交后没有收到服务器的答复，无法确认是否已经生效。再次提交可能重复办理，或覆盖已审批的内容。',
  unknown: '无法确认该任务是否仍待您办理。如果它已被办理，继续提交可能覆盖已审批的内容。',
  unreadable: '无法读取这条记录的最新内容。如果它已被他人修改，继续提交会覆盖这些修改。',
}
type Question = keyof typeof questions

export async function goOnDespite(question: Question, screen: Screen) {
  const buttons = { confirmButtonText: '仍要提交', cancelButtonText: '暂不提交' }
  if (!(await confirmed({ message: questions[question], ...buttons }, screen))) throw new Cancelled()
}

async function goOnAfter(news: string[], screen: Screen) {
  const buttons = { confirmButtonText: '仍要提交', cancelButtonText: '重新查看' }
  if (!(await confirmed({ ...changedSince(news), ...buttons }, screen))) throw new LookAgain()
}

const isApproved = (record: Row, { state }: Reading) => !!state && record[state] == 7

/** What a decision or a save needs to know of the task's record. */
interface Concern {
  /** What is saved. */
  overlay?: Overlay
  /** The user answers for the whole record, so he is told if it doesn't say any more what he has read. */
  vouches?: boolean
  /** Reads what others may have added to. It runs beside every check. */
  renew?: () => Promise<Row | false | undefined>
  /** Whether the user has given the press up. His screen then blocks its inputs itself, so that he can answer questions. */
  isOver?: () => boolean
}

/** A record that is only compared isn't waited for as long as one that is saved. */
const soon = <T>(reading: Promise<T>, checks: Promise<unknown>) =>
  Promise.race([reading, checks.then(() => new Promise<undefined>((resolve) => setTimeout(resolve, 10_000)))])

async function inspect(task: OpenTask, { overlay, vouches, renew }: Concern) {
  const { reading } = task
  const renewing = renew?.()
  const looking = lookAt(task, task.history)
  const asking = overlay ? reading.ask() : vouches ? soon(reading.ask(), looking) : undefined
  const [sight, answer] = await Promise.all([looking, asking, renewing?.catch(() => {})])
  const record = answer ? reading.heldIn(answer) : reading.held()
  if (overlay && isApproved(record, reading) && !isApproved(reading.held(), reading))
    sight.standing = seemingDecided(sight.listed)
  const doubts: (Question | false)[] = [
    (await judge(task, sight)) ? 'doubted' : sight.standing === 'unknown' && 'unknown',
    !!overlay && !answer && 'unreadable',
  ]
  const news = answer && vouches ? newsIn(answer, reading, overlay) : []
  // If it has failed, that is said after the checks, which may already have ended the task.
  return { history: sight.history, answer, record, renewing, doubts, news }
}

/**
 * Returns once the task has been checked to be open, or the user has chosen to go on although that is uncertain. It gives
 * the record as the server holds it now, with what the user has entered.
 */
export async function clearToWrite(task: OpenTask, concern: Concern, waiting: string, screen: Screen) {
  const { overlay, isOver } = concern
  const { reading } = task
  const accepted = new Set<Question>()
  const told = new Set<string>()
  const nameIn = (line: string) => line.split('：')[0]!
  // A dialog may stay open for minutes, so the task is checked again after each answer.
  while (!screen.closed) {
    const { answer, record, doubts, news, ...rest } = await whileLoading(waiting, () => inspect(task, concern), {
      mask: !isOver,
    })
    if (isOver?.()) throw new Cancelled()
    const question = doubts.find((doubt) => doubt && !accepted.has(doubt))
    if (question) {
      await goOnDespite(question, screen)
      accepted.add(question)
      continue
    }
    // A text that is another at every reading, such as a counter, would be asked about for ever.
    if (news.some((line) => !told.has(nameIn(line)))) {
      reading.take(answer!)
      task.showsOld = true
      await goOnAfter(news, screen)
      news.forEach((line) => told.add(nameIn(line)))
    } else {
      if (!overlay) return { ...rest, record, stored: record }
      if (answer) reading.take(answer)
      const { entered, now } = overlay.on(answer ?? reading.held())
      const { record: fields, clashes } = merge(entered, now, overlay.shape)
      if (!clashes.length) return { ...rest, record: overlay.saved(fields, record), stored: record }
      const winner = await winnerIn(entered, now, overlay, screen)
      overlay.take(renewed(entered, now, overlay.shape, winner ?? 'mine'))
      // What is sent then isn't what his screen shows.
      if (winner === 'theirs') {
        toast('已采用他人的修改，请核对后再继续')
        throw new LookAgain()
      }
    }
  }
  throw new Cancelled()
}

/** Saves what was entered on a task's details, and gives the saved record. */
export async function saveForTask(
  task: OpenTask,
  overlay: Overlay,
  save: (record: Row) => Promise<unknown>,
  screen: Screen,
  isOver: () => boolean,
) {
  const { record } = await clearToWrite(task, { overlay, vouches: true, isOver }, '加载中...', screen)
  await screen.write(() => whileLoading('保存中...', () => task.reading.save(record, save)))
  return record
}

/** Whether a record that was loaded again doesn't say any more what the user has read of it. */
export const saysOtherwise = (record: Row, before: Reading) => newsIn(record, before).length > 0
