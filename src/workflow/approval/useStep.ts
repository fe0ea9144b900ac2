import type { StartActivityInfo } from '@/server/api/flow'
import type { Task } from '../handover'
import { unlessFailed } from './standing'
import { readStep } from './steps'

/**
 * The task's current step, asked for as the screen opens, and again by a decision that finds it missing.
 * Where it can't be had at all, the approval screen has said so, and the step of the to-do row stands in.
 */
export function useStep(task: Task, question: Parameters<typeof readStep>[0]): () => Promise<StartActivityInfo> {
  const ask = () => readStep(question).catch(unlessFailed)
  const first = ask()
  const listed = { actname: '', actbacktype: '', actid: task.activity ?? '', actflowid: '' }
  return async () => (await first) ?? task.step ?? (await ask()) ?? listed
}
