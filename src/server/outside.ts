import { store } from '@/phone/store'

/** The base address of an outside service, from its setting. */
export const baseOf = (setting: string): string =>
  (setting.startsWith('/') ? store.get('url') + setting : setting).replace(/\/$/, '')

/** A request to an outside service. It sends no token, and its response never affects the session. */
export async function askOutside(address: string): Promise<{ statusCode: number; data: any }> {
  const response = await fetch(address, { signal: AbortSignal.timeout?.(30_000) })
  return { statusCode: response.status, data: await response.json() }
}
