import { onMounted, ref, shallowRef } from 'vue'
import { problemOf } from '@/server/errors'
import { must } from '@/server/request'
import type { Env, Row } from '../types'
import type { SecondCall } from './definition'

/** An answer that fills one part of a screen, and whose failure leaves the other parts alone. */
export function useAnswer<T>(question: () => Promise<T>) {
  const answer = shallowRef<T>()
  const problem = ref('')

  async function ask() {
    problem.value = ''
    try {
      answer.value = await question()
    } catch (error) {
      problem.value = problemOf(error)
      throw error
    }
  }

  return { answer, problem, ask }
}

export async function answerOf({ load, request }: SecondCall, record: Row, env: Env): Promise<any> {
  const body = request?.(record, env)
  return request && !body ? undefined : must(load(body))
}

/** Asks as soon as the component stands. */
export function useSecondCall<T>(call: Partial<SecondCall>, record: Row, env: Env, take: (data: any) => T) {
  const asked = useAnswer(async () => take(await answerOf(call as SecondCall, record, env)))
  if (call.load) onMounted(asked.ask)
  return asked
}
