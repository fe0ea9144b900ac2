import type { StartActivityInfo } from '@/server/api/flow'
import { unlessFailed } from '@/server/errors'
import type { Task } from '../handover'
import { readStep } from './steps'

/**
 * Loads the task's current step as the screen opens. The decision waits for it only if the approval screen didn't get
 * it, and tries once more. If that fails too, the step from the to-do row is used; the approval screen has already shown
 * the failure.
 */
export function useStep(task: Task, question: Parameters<typeof readStep>[0]): () => Promise<StartActivityInfo> {
  const ask = async () => (task.step = (await readStep(question).catch(unlessFailed)) ?? task.step)
  const first = ask()
  const listed = { actname: '', actbacktype: '', actid: task.activity ?? '', actflowid: '' }
  return async () => task.step ?? (await first) ?? (await ask()) ?? listed
}
