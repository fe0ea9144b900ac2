import gcoord from 'gcoord'
import type { Position } from '@/phone/position'

/** Longitude and latitude as Chinese maps have them (GCJ-02); a phone gives WGS-84. */
export const lngLatOf = ({ longitude, latitude }: Position) =>
  gcoord.transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02).join(',')

interface Visitor {
  account: string
  cipher: string
  lngLat: string
  alias: string
}

/** The page reads its query as it stands: only what would end a value, or the query, is escaped. */
const plain = (value: string) => value.replace(/[&#]/g, encodeURIComponent)

/** Carries the password's cipher: it must reach no log. */
export const checkInAddress = (base: string, { account, cipher, lngLat, alias }: Visitor) =>
  `${base}/Attendance/Index?_o=${plain(account)}&_d=${cipher}&_c=${lngLat}&_a=${plain(alias)}`

const openable = ['pageC/Attendance/Statistics', 'pageC/Attendance/report']

/**
 * What the check-in page asks for. It posts a list, whose first entry may carry a new session `token`,
 * and under `open` the address of one of the statistics screens.
 */
export function wishOf(message: unknown): { token?: string; screen?: { path: string; query: { token?: string } } } {
  const { token, open } = (Array.isArray(message) && message[0]) || {}
  const [address = '', query] = typeof open === 'string' ? open.split('?') : []
  const path = address.replace(/^\//, '')
  return {
    token: typeof token === 'string' && token ? token : undefined,
    screen: openable.includes(path)
      ? { path, query: { token: new URLSearchParams(query).get('token') || undefined } }
      : undefined,
  }
}
