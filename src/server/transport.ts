import { networkType } from '@/phone/network'
import { store } from '@/phone/store'
import { toast } from '@/ui/feedback'
import { NoAnswer } from './errors'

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

function withQuery(address: string, data: unknown): string {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(data ?? {}))
    if (value !== undefined) query.append(name, value === null ? '' : String(value))
  const text = query.toString()
  if (!text) return address
  return `${address}${address.includes('?') ? '&' : '?'}${text}`
}

/** One call to the server; `base` is where it stands. A report may take a while, but no screen waits forever. */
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

/** A call to the bound server. The user is told when it can't be reached. */
export async function reach(record: RequestRecord, limit?: number): Promise<TransportAnswer> {
  const answer =
    (await networkType()) === 'none' ? undefined : await send(store.get('url'), record, limit).catch(() => undefined)
  if (answer) return answer
  toast('无网络,请检查网络连接')
  throw new NoAnswer('no network')
}
