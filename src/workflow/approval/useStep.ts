import type { StartActivityInfo } from '@/server/api/flow'
import type { Task } from '../handover'
import { unlessFailed } from './standing'
import { readStep } from './steps'

/**
 * Loads the task's current step as the screen opens, and again at the decision if it is still missing. If that fails
 * too, the step from the to-do row is used; the approval screen has already shown the failure.
 */
export function useStep(task: Task, question: Parameters<typeof readStep>[0]): () => Promise<StartActivityInfo> {
  const ask = () => readStep(question).catch(unlessFailed)
  const first = ask()
  const listed = { actname: '', actbacktype: '', actid: task.activity ?? '', actflowid: '' }
  return async () => (await first) ?? task.step ?? (await ask()) ?? listed
}
