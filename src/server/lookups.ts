import { top } from '@/navigation/stack'
import { confirmed } from '@/ui/confirmed'
import { missingTexts } from '@/ui/missing'
import { Cancelled, Failure, NotSent } from './errors'

/**
 * Waits for lookups that an action needs but can do without, each under the name that the user knows it by:
 *
 *     await waitForLookups({ 所属单位: askCompany })
 *
 * When some fail, one dialog names them and asks whether to go on. The result tells whether all of them came; when the
 * user declines, the action ends as `Cancelled`. Without a network nobody is asked, since the action would fail too.
 * Don't call it under the loading mask, which would cover the dialog.
 */
export async function waitForLookups(
  lookups: Record<string, () => Promise<unknown>>,
  question: string | (() => string) = '缺少这些信息，仍要继续吗？',
): Promise<boolean> {
  const screen = top.value
  const outcomes = await Promise.allSettled(Object.values(lookups).map((ask) => ask()))
  const missing = Object.keys(lookups).flatMap((name, index): [string, string][] => {
    const outcome = outcomes[index]!
    if (outcome.status === 'fulfilled') return []
    if (outcome.reason instanceof NotSent || !(outcome.reason instanceof Failure)) throw outcome.reason
    // The user is elsewhere by now, and wouldn't know what the question is about.
    if (screen !== top.value) throw outcome.reason
    return [[name, outcome.reason.message]]
  })
  if (!missing.length) return true
  const message = [...missingTexts(missing), typeof question === 'string' ? question : question()].join('\n')
  const buttons = { confirmButtonText: '仍然继续', cancelButtonText: '暂不继续' }
  if (await confirmed({ message, messageAlign: 'left', ...buttons }, screen)) return false
  throw new Cancelled()
}
