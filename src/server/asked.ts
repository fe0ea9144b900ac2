import { ref, shallowReactive } from 'vue'
import { problemOf } from './errors'
import { once } from './once'

/** One answer that a screen waits for. */
export interface Asked<T> {
  /** The last answer; it stays while a newer one is on its way. */
  value?: T
  waiting: boolean
  /** Why the last try failed. No toast says it, so the screen has to show it, also beside an older value. */
  problem: string
  again(): Promise<void>
}

/** Asks when `again` is first called. An answer that comes after a newer one is dropped. */
export function useAskedLater<T>(ask: () => Promise<T>): Asked<T> {
  let turn = 0
  const asked = shallowReactive<Asked<T>>({ value: undefined, waiting: true, problem: '', again })

  async function again() {
    const mine = ++turn
    Object.assign(asked, { waiting: true, problem: '' })
    try {
      const value = await ask()
      if (mine === turn) Object.assign(asked, { value, waiting: false })
    } catch (error) {
      if (mine === turn) Object.assign(asked, { problem: problemOf(error), waiting: false })
    }
  }

  return asked
}

/** The same, asked at once. */
export function useAsked<T>(ask: () => Promise<T>): Asked<T> {
  const asked = useAskedLater(ask)
  void asked.again()
  return asked
}

/**
 * A question whose answer is needed only once, such as the user's company. Calling it gives the answer, asking again if
 * the last try failed, and throws if this one fails too. A `MissingLine` shows its problem.
 */
export interface Lookup<T = unknown> {
  (): Promise<T>
  readonly problem: string
  /** The same call for when nobody waits: a failure only becomes the `problem`. */
  again(): Promise<unknown>
}

/** Nothing is asked before the first call. */
export function lookup<T>(ask: () => Promise<T>): Lookup<T> {
  const problem = ref('')
  const call = once(() => {
    problem.value = ''
    return ask().catch((error) => {
      problem.value = problemOf(error)
      throw error
    })
  })
  const again = () => call().catch(() => {})
  return Object.defineProperty(Object.assign(call, { again }), 'problem', { get: () => problem.value }) as Lookup<T>
}
