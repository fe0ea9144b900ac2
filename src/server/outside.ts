import { inTime } from '@/phone/inTime'
import { store } from '@/phone/store'

/** The base address of an outside service, from its setting. */
export const baseOf = (setting: string): string =>
  (setting.startsWith('/') ? store.get('url') + setting : setting).replace(/\/$/, '')

/** A request to an outside service. It sends no token, and its response never affects the session. */
export const askOutside = (address: string): Promise<{ statusCode: number; data: any }> =>
  inTime(30_000, async (signal) => {
    const response = await fetch(address, { signal })
    return { statusCode: response.status, data: await response.json() }
  })

/** Whether an outside service can be reached at all. Any answer counts, and nothing is told to it. */
export const isReachable = (address: string) =>
  inTime(10_000, (signal) => fetch(address, { mode: 'no-cors', credentials: 'omit', signal })).then(
    () => true,
    () => false,
  )
