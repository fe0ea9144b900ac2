import type { Env, Row } from '../types'
import type { SecondCall } from './definition'

/** Makes a second call and gives its data. Gives undefined if there is no `load`, or `request` gives no body. */
export async function answerOf({ load, request }: Partial<SecondCall>, record: Row, env: Env): Promise<any> {
  const body = load && request?.(record, env)
  return !load || (request && !body) ? undefined : load(body)
}
