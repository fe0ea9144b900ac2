import { ref, shallowRef } from 'vue'
import { problemOf, report } from './errors'

/**
 * What a screen of its own waits for, asked at once: its `value`, or the `problem` that kept it back.
 * `read` asks again; an answer that comes after a newer question is dropped.
 */
export function useRead<T>(ask: () => Promise<T>) {
  const value = shallowRef<T>()
  const problem = ref('')
  let turn = 0

  async function read() {
    const mine = ++turn
    value.value = undefined
    problem.value = ''
    try {
      const answer = await ask()
      if (mine === turn) value.value = answer
    } catch (error) {
      if (mine !== turn) return
      problem.value = problemOf(error)
      report(error)
    }
  }

  void read()
  return { value, problem, read }
}
