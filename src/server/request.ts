import { networkType } from '@/phone/network'
import { store } from '@/phone/store'
import { toast } from '@/ui/feedback'
import { NoAnswer, Refusal } from './errors'
import { renewSession } from './session'

export interface RequestRecord {
  /** Path on the server, beginning with "/". */
  url: string
  method: 'GET' | 'POST'
  data?: unknown
}

export interface TransportAnswer<T = any> {
  statusCode: number
  data: T
  header: Record<string, string>
}

/** What nearly every call answers. */
export interface ResponseEnvelope<T = any> {
  success: boolean | number
  data: T
  message?: string
  statusCode?: number
}

/** The session has expired. */
export const isTokenError = (body: any) => ['访问令牌错误', '访问令牌为空'].includes(body?.message)

export const tokenHeaders = (token = store.get('token')) => ({ token, accountSign: token })

/** Ends what takes too long. On the phone the system makes the calls and hears no signal. */
function inTime<T>(limit: number, call: (signal: AbortSignal) => Promise<T>): Promise<T> {
  const clock = new AbortController()
  let timer: ReturnType<typeof setTimeout>
  const silence = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      reject(new Error('no answer in time'))
      clock.abort()
    }, limit)
  })
  return Promise.race([call(clock.signal), silence]).finally(() => clearTimeout(timer))
}

/** One call to the server; `base` is where it stands. A report may take a while, but no screen waits forever. */
export function send(base: string, { url, method, data }: RequestRecord, limit = 60_000): Promise<TransportAnswer> {
  const headers: Record<string, string> = tokenHeaders()
  let address = base + url
  let body: string | undefined
  if (method === 'GET') {
    const query = new URLSearchParams()
    for (const [name, value] of Object.entries((data ?? {}) as object))
      if (value !== undefined) query.append(name, value === null ? '' : String(value))
    const text = query.toString()
    if (text) address += (url.includes('?') ? '&' : '?') + text
  } else {
    headers['Content-Type'] = 'application/json'
    body = JSON.stringify(data ?? {})
  }
  return inTime(limit, async (signal) => {
    const response = await fetch(address, { method, headers, body, signal })
    return {
      statusCode: response.status,
      data: parse(await response.text()),
      header: Object.fromEntries(response.headers),
    }
  })
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** A call to the bound server. The user is told when it can't be reached. */
export async function reach(record: RequestRecord, limit?: number): Promise<TransportAnswer> {
  const answer = (await networkType()) === 'none' ? undefined : await send(store.get('url'), record, limit).catch(() => undefined)
  if (answer) return answer
  toast('无网络,请检查网络连接')
  throw new NoAnswer('no network')
}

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

/** The rows of a list answer; anything else counts as an empty list. */
export async function rowsOf<T = any>(answer: Promise<ResponseEnvelope<T[]>>): Promise<T[]> {
  const data = (await answer)?.data
  return Array.isArray(data) ? data : []
}
