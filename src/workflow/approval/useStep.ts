import { getStartActivityInfo, type StartActivityInfo } from '@/server/api/flow'
import { must } from '@/server/request'

/** The task's current step, asked for as the screen opens, and again by a decision that finds it missing. */
export function useStep(task: { taskid: string; templatecode?: string }): () => Promise<StartActivityInfo> {
  const first = must(getStartActivityInfo(task)).catch(() => undefined)
  return async () => (await first) ?? must(getStartActivityInfo(task))
}
