import type { StartActivityInfo } from '@/server/api/flow'
import { readStep } from './steps'

/** The task's current step, asked for as the screen opens, and again by a decision that finds it missing. */
export function useStep(task: Parameters<typeof readStep>[0]): () => Promise<StartActivityInfo> {
  const first = readStep(task).catch(() => undefined)
  return async () => (await first) ?? readStep(task)
}
