import { store } from '@/phone/store'
import { NoAnswer, NotSent, problemOf, quietly, Refusal } from '@/server/errors'
import { unlessArrived } from '@/server/unsent'
import { answered } from '@/ui/confirmed'
import { toast } from '@/ui/feedback'
import { askAbout, mayAsk } from './asking'
import { alikeBefore, attempts, forget, keep, sentByUser, unansweredOf, type Attempt } from './attempts'
import { bindFiles } from './bind'
import { forgetInput } from './input'
import { partsOf, type FollowUp } from './parts'
import { doneWith } from './standing'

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
  if (!sentByUser(attempt) || !mayAsk(attempt)) return
  return askAbout(attempt, () => answered(question))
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
      await send(attempt.approved!).catch(unlessArrived(() => mark(earlier)))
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
