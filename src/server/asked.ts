import { ref, shallowReactive } from 'vue'
import { problemOf } from './errors'
import { once } from './once'

/** The reactive state of one request. */
export interface Asked<T> {
  /** The last response. It stays while a newer request is running. */
  value?: T
  waiting: boolean
  /** The message of the last failure. No toast shows it, so the screen must, even if it has an older `value`. */
  problem: string
  again(): Promise<void>
}

/** Sends the request only when `again` is called. A response is dropped if a newer request has been sent meanwhile. */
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

/** Like `useAskedLater`, but sends the request at once. */
export function useAsked<T>(ask: () => Promise<T>): Asked<T> {
  const asked = useAskedLater(ask)
  void asked.again()
  return asked
}

/**
 * A request whose result is cached, such as the user's company. Calling it gives the result, repeats the request if the
 * last try failed, and throws if this one fails too. A `MissingLine` shows its `problem`.
 */
export interface Lookup<T = unknown> {
  (): Promise<T>
  readonly problem: string
  /** Whether the result is there. */
  came: boolean
  /** The same call, except that it never throws: a failure only sets `problem`. */
  again(): Promise<unknown>
}

/** No request is sent until the lookup is first called. */
export function lookup<T>(ask: () => Promise<T>): Lookup<T> {
  const problem = ref('')
  const call: () => Promise<T> = once(async () => {
    problem.value = ''
    try {
      const result = await ask()
      found.came = true
      return result
    } catch (error) {
      problem.value = problemOf(error)
      throw error
    }
  })
  const found = Object.assign(call, { came: false, again: () => call().catch(() => {}) })
  return Object.defineProperty(found, 'problem', { get: () => problem.value }) as typeof found & { problem: string }
}
