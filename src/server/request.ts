import { store } from '@/phone/store'
import { Refusal } from './errors'
import { renewSession, sessionNow } from './renewal'
import { accepted, reach, send, type Accepted, type RequestRecord, type TransportAnswer } from './transport'

/** Whether a response says that the session has expired. */
export const isTokenError = (body: any) => ['访问令牌错误', '访问令牌为空'].includes(body?.message)

/** Every call to the platform server. An expired session is renewed in place and the call repeated once. */
export async function request(record: RequestRecord): Promise<TransportAnswer> {
  const session = sessionNow()
  const answer = await reach(record)
  if (!isTokenError(answer.data)) return answer
  await renewSession(session)
  const second = await reach(record)
  if (!isTokenError(second.data)) return second
  throw new Refusal('请重新登录')
}

/** A request to the platform's map service, which runs on the bound server's host at another port. */
export async function requestMap(record: RequestRecord) {
  sessionNow()
  return send(store.get('url').replace(':8085', ':7250'), record)
}

/**
 * A server endpoint as a function. It gives the answer's data, or throws a `Refusal`, `NotSent` or `NoAnswer`.
 * The demo platform reads `method` and `path`.
 */
export interface Api<T = any> {
  (body?: unknown): Promise<T>
  /** The same call, but it also gives the server's success message. */
  withMessage(body?: unknown): Promise<Accepted<T>>
  method: 'GET' | 'POST'
  path: string
}

const endpoint =
  (method: 'GET' | 'POST') =>
  <T = any>(path: string): Api<T> => {
    const withMessage = async (data?: unknown) => accepted(await request({ url: path, method, data }))
    return Object.assign(async (data?: unknown) => (await withMessage(data)).data, { withMessage, method, path })
  }

export const get = endpoint('GET')
export const post = endpoint('POST')

/** The rows of a list request, with [] where the server answers null. A failure is still thrown. */
export async function rowsOf<T = any>(call: Promise<T[] | null | undefined>): Promise<T[]> {
  const data = await call
  return Array.isArray(data) ? data : []
}
