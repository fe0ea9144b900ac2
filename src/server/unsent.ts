import { reactive, watch } from 'vue'
import { store } from '@/phone/store'
import { accountNow } from './account'
import { NoAnswer } from './errors'

const atMost = 50
const all = (): [key: string, content: unknown][] => store.get('explain') || []

/**
 * What the user has entered and not sent yet, such as an opinion, and what has to be known of what he has sent. It survives
 * a restart, and belongs to the server and the account that were in use when this was called.
 */
export function unsent<T>(subject: string) {
  const key = JSON.stringify([accountNow(), subject])
  const others = () => all().filter(([other]) => other !== key)
  return {
    read: () => new Map(all()).get(key) as T | undefined,
    keep: (content: T) => store.set('explain', [...others(), [key, content]].slice(-atMost)),
    forget: () => store.set('explain', others()),
  }
}

/**
 * For the `catch` of a call that was noted as sent before it went out. Only a failure that says that it hasn't arrived takes
 * the note back.
 */
export const unlessArrived =
  (takeBack: () => void) =>
  (error: unknown): never => {
    if (!(error instanceof NoAnswer)) takeBack()
    throw error
  }

/** Everything that is entered for one purpose. It is stored at every change, and begins as it was left. */
export function useUnsent<T extends object>(subject: string, initial: T): T {
  const stored = unsent<T>(subject)
  const entered = reactive({ ...initial, ...stored.read() }) as T
  watch(entered, stored.keep, { flush: 'sync' })
  return entered
}
