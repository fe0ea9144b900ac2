import { shallowReactive } from 'vue'
import { problemOf } from './errors'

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
