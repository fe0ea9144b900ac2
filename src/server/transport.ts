import { inTime } from '@/phone/inTime'
import { networkType } from '@/phone/network'
import { store } from '@/phone/store'
import { Cancelled, NoAnswer, NotSent, Refusal } from './errors'
import { isSet } from './flag'

export interface RequestRecord {
  /** Path on the server, beginning with "/". */
  url: string
  method: 'GET' | 'POST'
  data?: unknown
}

export interface TransportAnswer<T = any> {
  statusCode: number
  data: T
}

export function tokenHeaders() {
  const token: string = store.get('token')
  return { token, accountSign: token }
}

function withQuery(address: string, data: unknown): string {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(data ?? {}))
    if (value !== undefined) query.append(name, value === null ? '' : String(value))
  const text = query.toString()
  if (!text) return address
  return `${address}${address.includes('?') ? '&' : '?'}${text}`
}

/** Sends one request to the server at `base`. The default timeout is long enough for a slow report. */
export function send(base: string, { url, method, data }: RequestRecord, limit = 60_000): Promise<TransportAnswer> {
  const reads = method === 'GET'
  const address = reads ? withQuery(base + url, data) : base + url
  const headers = reads ? tokenHeaders() : { ...tokenHeaders(), 'Content-Type': 'application/json' }
  const body = reads ? undefined : JSON.stringify(data ?? {})
  return inTime(limit, async (signal) => {
    const response = await fetch(address, { method, headers, body, signal })
    return { statusCode: response.status, data: parse(await response.text()) }
  })
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** A call to the bound server. It fails as `NotSent` while the phone is offline, and as `NoAnswer` when it is lost. */
export async function reach(record: RequestRecord, limit?: number): Promise<TransportAnswer> {
  const server = store.get('url')
  const network = networkType()
  // Even a needless `await` would hold the call back until the screen that makes it has been rendered.
  if ((typeof network === 'string' ? network : await network) === 'none') throw new NotSent('无网络,请检查网络连接')
  // A call that was meant for another server may carry that one's password.
  if (server !== store.get('url')) throw new Cancelled()
  return send(server, record, limit).catch(() => {
    throw new NoAnswer('无法连接服务器，请稍后重试')
  })
}

/** What the platform answers to a call that it has accepted. */
export interface Accepted<T = any> {
  data: T
  message: string
}

/** For an envelope without `success`: true if it has data, false if its status isn't 200, and otherwise undefined. */
function successByCode(body: any): boolean | undefined {
  if (body?.statusCode && body.statusCode != 200) return false
  return body?.data || (body?.statusCode && 'data' in body) ? true : undefined
}

/**
 * Unwraps the platform's envelope, `{ success, data, message, statusCode }`, and throws unless the call was accepted.
 * Some endpoints leave `success` out, and the file service answers with a bare list.
 */
export function accepted({ statusCode, data: body }: TransportAnswer, refused = '请求失败'): Accepted {
  const delivered = statusCode < 300
  if (delivered && Array.isArray(body)) return { data: body, message: '' }
  const success = body?.success ?? (delivered ? successByCode(body) : undefined)
  // This is probably a gateway's error page, which doesn't tell whether the request took effect.
  if (success === undefined) throw new NoAnswer('服务器暂时无法访问，请稍后重试')
  if (!isSet(success)) throw new Refusal(body.message || refused)
  return { data: body.data, message: body.message ?? '' }
}
