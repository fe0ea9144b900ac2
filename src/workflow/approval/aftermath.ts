import type { Screen } from '@/navigation'
import { top } from '@/navigation/stack'
import { store } from '@/phone/store'
import { NoAnswer, NotSent, problemOf, quietly, Refusal } from '@/server/errors'
import { answered, confirmed } from '@/ui/confirmed'
import { toast } from '@/ui/feedback'
import {
  alikeBefore,
  attempts,
  decisionNames,
  fateOf,
  forget,
  keep,
  mayStillArrive,
  sentByUser,
  unansweredOf,
  type Attempt,
} from './attempts'
import { bindFiles } from './bind'
import { forgetInput } from './input'
import { partsOf, type FollowUp } from './parts'
import { doneWith, lookAt, unlessFailed, type Sight } from './standing'

// The work after a decision: binding its files, and sending an area's follow-up calls, each only once.

/** The decision's id. If the response was lost, it is looked up in the user's done list. */
async function idOf(attempt: Attempt): Promise<string> {
  const id =
    attempt.taskProseeid || (await doneWith(attempt.task, attempt.explain, alikeBefore(attempt) + 1)).at(-1)?.tpId
  if (!id) throw new Refusal('没有找到这次的办理记录')
  return id
}

/**
 * Asks whether to send something that was refused again. The user can put that off: the to-do list then tries again, and
 * asks again after two minutes. Nobody is asked about what another account has sent.
 */
async function asksAgain(attempt: Attempt, question: Parameters<typeof answered>[0]): Promise<boolean | undefined> {
  if (!sentByUser(attempt) || wasJustAsked(attempt)) return
  const answer = await answered(question)
  if (answer === undefined) asked.set(attempt.key, Date.now())
  return answer
}

/**
 * Binds the files. Without a network, or if the user puts the question off, they wait for the next opening of the to-do
 * list, and this gives false. `again` says that an earlier try may have arrived.
 */
async function bind(attempt: Attempt, again: boolean): Promise<boolean> {
  const { files, task, taskProseeid } = attempt
  if (!files) return true
  const binding = { ...files, fileid: task.recordId, uid: store.get('userID') }
  const settled = () => {
    keep(Object.assign(attempt, { files: undefined }))
    return true
  }
  if (!files.ids) {
    // An empty file list is bound in the background, and only if the id is already known.
    if (taskProseeid) void quietly(bindFiles(binding, () => taskProseeid))
    return settled()
  }
  try {
    await bindFiles(binding, () => idOf(attempt), again)
    return settled()
  } catch (error) {
    const message = `“${task.name}”的意见已经提交。\n${problemOf(error)}`
    const refused = error instanceof Refusal
    const answer = refused ? await asksAgain(attempt, { ...filesQuestion, message }) : undefined
    if (answer) return bind(attempt, true)
    if (answer === false) return settled()
    if (refused || !again) toast('意见已经提交，附件将在下次打开待办时提交', { duration: 4000 })
    return false
  }
}

const filesQuestion = { title: '附件未能提交', confirmButtonText: '重试', cancelButtonText: '放弃附件' }

const mayHaveRun = '没有收到服务器的答复，可能已经完成。再次发送可能重复执行。'

/**
 * Sends one follow-up call. While offline it throws, and the call stays pending. After a refusal or a lost response the
 * user is asked whether to send it again, but not before `mayAsk` has settled.
 */
async function follow(attempt: Attempt, { name, due, optional, send }: FollowUp, mayAsk: Promise<unknown>) {
  const state = () => attempt.followed?.[name]
  const mark = (next?: 'sent' | 'done') =>
    keep(Object.assign(attempt, { followed: { ...attempt.followed, [name]: next } }))

  async function tryAgain(problem: string) {
    if (optional?.(attempt.approved!)) return false
    await mayAsk
    const title = `${name}${state() ? '结果未知' : '未能完成'}`
    const message = `“${attempt.task.name}”的审批已经提交。\n${problem}`
    const confirmButtonText = state() ? '再次发送' : '重试'
    const answer = await asksAgain(attempt, { title, message, confirmButtonText, cancelButtonText: '不再发送' })
    if (answer === undefined) throw new NotSent('审批已经提交')
    return answer
  }

  if (state() === 'done') return
  let problem = state() ? mayHaveRun : ''
  while (!problem || (await tryAgain(problem))) {
    const earlier = state()
    try {
      if (due && !(await due(attempt.approved!, !!attempt.taskProseeid))) break
      mark('sent')
      await send(attempt.approved!).catch((error) => {
        if (!(error instanceof NoAnswer)) mark(earlier)
        throw error
      })
      break
    } catch (error) {
      if (error instanceof NotSent || (error instanceof NoAnswer && !state())) throw error
      problem = error instanceof NoAnswer ? mayHaveRun : problemOf(error)
    }
  }
  mark('done')
}

const followUpsOf = async ({ approved }: Attempt) =>
  approved ? (await partsOf(approved.templatecode)).flatMap(({ followUp }) => followUp ?? []) : []

async function followAll(attempt: Attempt, bound: Promise<boolean>) {
  for (const followUp of await followUpsOf(attempt))
    try {
      await follow(attempt, followUp, bound)
    } catch (error) {
      return toast(`${problemOf(error)}。“${followUp.name}”将在下次打开待办时发送`, { duration: 4000 })
    }
  if (await bound) forget(attempt)
}

const concluding = new Set<string>()

/**
 * Finishes a decision that the server has accepted. It waits until the files are bound or put off, but not for the
 * follow-ups.
 */
export async function conclude({ key, taskProseeid }: Attempt): Promise<void> {
  // Read from the store again, since the to-do list and a screen may both be finishing the same decision.
  const attempt = attempts().find((kept) => kept.key === key)
  if (!attempt || concluding.has(key)) return
  const again = !!attempt.arrived
  concluding.add(key)
  if (!attempt.arrived) {
    forget(...unansweredOf(attempt.task.id))
    forgetInput(attempt)
    keep(Object.assign(attempt, { arrived: true, taskProseeid }))
  }
  const bound = bind(attempt, again)
  void followAll(attempt, bound).finally(() => concluding.delete(key))
  await bound
}

/** Checks a task's unanswered decisions, newest first. Gives the one that `arrived`, or else one that may have. */
export async function findArrived(taskId: string, sight: Sight): Promise<{ arrived?: Attempt; doubted?: Attempt }> {
  let doubted: Attempt | undefined
  const unanswered = unansweredOf(taskId).reverse()
  for (const attempt of unanswered) {
    const fate = await fateOf(attempt, sight)
    if (fate === 'arrived') return { arrived: attempt }
    if (fate === 'unknown') doubted ??= attempt
  }
  const settled = (attempt: Attempt) => sight.standing === 'gone' || !mayStillArrive(attempt)
  if (!doubted) forget(...unanswered.filter(settled))
  return { doubted }
}

/** When the user was last asked about each decision. The to-do list waits two minutes before it asks again. */
const asked = new Map<string, number>()
const wasJustAsked = ({ key }: Attempt) => Date.now() - (asked.get(key) ?? 0) < 120_000

/**
 * Asks the user whether their decision took effect, if the task is gone and nothing shows whose decision ended it.
 * Files and follow-up calls are sent only after a yes. Otherwise the user is asked again later, unless they decline.
 */
export async function userVouchesFor(attempt: Attempt, screen: Screen): Promise<boolean> {
  const { key, task, kind } = attempt
  asked.set(key, Infinity)
  const question = {
    title: '无法确认提交结果',
    message: `“${task.name}”已不在您的待办中。您在这部手机上提交的“${decisionNames[kind]}”生效了吗？可以在已办任务中查看。确认生效后，才会提交附件并完成后续处理。`,
    confirmButtonText: '已生效',
    cancelButtonText: '没有或不确定',
  }
  const vouched = await confirmed(question, screen)
  if (!vouched && (await wantsNoReminder(screen))) forget(...unansweredOf(task.id))
  asked.set(key, vouched ? 0 : Date.now())
  return vouched
}

function wantsNoReminder(screen: Screen) {
  const message = '如果没有生效，或您已在别处重新办理，可以不再提醒。这次的附件和后续处理将不再提交。'
  return confirmed({ message, confirmButtonText: '不再提醒', cancelButtonText: '稍后再查' }, screen)
}

async function settle(attempt: Attempt, list: Screen) {
  const sight = await lookAt(attempt.task, attempt.before.history).catch(unlessFailed)
  if (!sight) return
  const { arrived, doubted } = await findArrived(attempt.task.id, sight)
  if (arrived) {
    toast.success(`您上次的“${decisionNames[arrived.kind]}”已提交成功`)
    return conclude(arrived)
  }
  if (!doubted || sight.standing !== 'gone' || wasJustAsked(doubted) || top.value !== list) return
  if (await userVouchesFor(doubted, list)) await conclude(doubted)
}

/**
 * Finishes the decisions that a closed screen or app left unfinished. The to-do list calls this, since a decided task
 * can't be opened again. It asks only while it is in front.
 */
export async function settleLeftovers(list: Screen) {
  for (const attempt of attempts().filter(({ arrived }) => arrived)) await conclude(attempt)
  const unanswered = attempts().filter(({ arrived, kind }) => !arrived && kind !== 'reply')
  for (const attempt of new Map(unanswered.map((each) => [each.task.id, each])).values()) await settle(attempt, list)
}
