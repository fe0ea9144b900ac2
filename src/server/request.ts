import { store } from '@/phone/store'
import { toast } from '@/ui/feedback'
import { NoAnswer, Refusal } from './errors'
import { renewSession } from './session'
import { reach, send, type RequestRecord, type TransportAnswer } from './transport'

/** What nearly every call answers. */
export interface ResponseEnvelope<T = any> {
  success: boolean | number
  data: T
  message?: string
  statusCode?: number
}

/** The session has expired. */
export const isTokenError = (body: any) => ['访问令牌错误', '访问令牌为空'].includes(body?.message)

/**
 * Every call to the platform server. An expired session is renewed in place and the call repeated once.
 * A call without an answer ends as `NoAnswer`, after the user has been told why.
 */
export async function request(record: RequestRecord): Promise<TransportAnswer> {
  const token = store.get('token')
  const answer = await reach(record)
  if (!isTokenError(answer.data)) return answer
  await renewSession(token)
  const second = await reach(record)
  if (!isTokenError(second.data)) return second
  toast.fail('请重新登录')
  throw new NoAnswer('the renewed session is refused too')
}

/** The platform's map service, beside the bound server at a port of its own. */
export const requestMap = (record: RequestRecord) => send(store.get('url').replace(':8085', ':7250'), record)

/** A server endpoint as a function. What it knows of itself serves the demo platform. */
export interface Api<T = any> {
  (data?: unknown): Promise<ResponseEnvelope<T>>
  method: 'GET' | 'POST'
  path: string
}

const endpoint =
  (method: 'GET' | 'POST') =>
  <T = any>(path: string): Api<T> =>
    Object.assign(async (data?: unknown) => (await request({ url: path, method, data })).data, { method, path })

export const get = endpoint('GET')
export const post = endpoint('POST')

/** The answer's data; a refusal becomes an error that shows the server's message. */
export async function must<T>(answer: Promise<ResponseEnvelope<T>>): Promise<T> {
  const envelope = await answer
  if (!envelope?.success) throw new Refusal(envelope?.message || '请求失败')
  return envelope.data
}

/** What the server says of a call that it has accepted. */
export async function messageOf(answer: Promise<ResponseEnvelope>): Promise<string> {
  await must(answer)
  return (await answer).message ?? ''
}

/** The rows of a list answer; anything else counts as an empty list. */
export async function rowsOf<T = any>(answer: Promise<ResponseEnvelope<T[]>>): Promise<T[]> {
  const data = (await answer)?.data
  return Array.isArray(data) ? data : []
}
