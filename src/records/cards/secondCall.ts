import type { Env, Row } from '../types'
import type { SecondCall } from './definition'

/** The data of a second call; nothing where there is none, or nothing to ask for. */
export async function answerOf({ load, request }: Partial<SecondCall>, record: Row, env: Env): Promise<any> {
  const body = load && request?.(record, env)
  return !load || (request && !body) ? undefined : load(body)
}
