import type { Screen } from '@/navigation'
import { top } from '@/navigation/stack'
import { unlessFailed } from '@/server/errors'
import { confirmed } from '@/ui/confirmed'
import { toast } from '@/ui/feedback'
import { conclude } from './aftermath'
import { askAbout, mayAsk } from './asking'
import { attempts, decisionNames, forget, mayStillArrive, outcomeOf, unansweredOf, type Attempt } from './attempts'
import { lookAt, type Sight } from './standing'

// Decisions whose answer was lost, and those that a closed screen or app left unfinished.

/** Checks a task's unanswered decisions, newest first. Gives the one that `arrived`, or else one that may have. */
export async function findArrived(taskId: string, sight: Sight): Promise<{ arrived?: Attempt; doubted?: Attempt }> {
  let doubted: Attempt | undefined
  const unanswered = unansweredOf(taskId).reverse()
  for (const attempt of unanswered) {
    const outcome = await outcomeOf(attempt, sight)
    if (outcome === 'arrived') return { arrived: attempt }
    if (outcome === 'unknown') doubted ??= attempt
  }
  const settled = (attempt: Attempt) => sight.standing === 'gone' || !mayStillArrive(attempt)
  if (!doubted) forget(...unanswered.filter(settled))
  return { doubted }
}

/**
 * Asks the user whether their decision took effect, if the task is gone and nothing shows whose decision ended it.
 * Files and follow-up calls are sent only after a yes. Otherwise the user is asked again later, unless they decline.
 */
export async function userVouchesFor(attempt: Attempt, screen: Screen): Promise<boolean> {
  const { task, kind } = attempt
  const question = {
    title: '无法确认提交结果',
    message: `“${task.name}”已不在您的待办中。您在这部手机上提交的“${decisionNames[kind]}”生效了吗？可以在已办任务中查看。确认生效后，才会提交附件并完成后续处理。`,
    confirmButtonText: '已生效',
    cancelButtonText: '没有或不确定',
  }
  const vouched = await askAbout(attempt, async () => {
    if (await confirmed(question, screen)) return true
    if (await wantsNoReminder(screen)) forget(...unansweredOf(task.id))
  })
  return !!vouched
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
  if (!doubted || sight.standing !== 'gone' || !mayAsk(doubted) || top.value !== list) return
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
