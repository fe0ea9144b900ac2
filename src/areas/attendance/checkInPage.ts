import gcoord from 'gcoord'
import type { Position } from '@/phone/position'

/** "longitude,latitude" in GCJ-02, the coordinates of Chinese maps. The phone reports WGS-84. */
export const lngLatOf = ({ longitude, latitude }: Position) =>
  gcoord.transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02).join(',')

interface Visitor {
  account: string
  cipher: string
  lngLat: string
  alias: string
}

/** The check-in page doesn't decode its query, so only "&" and "#", which would cut a value short, are escaped. */
const plain = (value: string) => value.replace(/[&#]/g, encodeURIComponent)

/** The address of the check-in page. It contains the encrypted password, so it must never be logged. */
export const checkInAddress = (base: string, { account, cipher, lngLat, alias }: Visitor) =>
  `${base}/Attendance/Index?_o=${plain(account)}&_d=${cipher}&_c=${lngLat}&_a=${plain(alias)}`

const openable = ['pageC/Attendance/Statistics', 'pageC/Attendance/report']

/**
 * Reads a message from the check-in page, such as `[{ token: '…', open: '/pageC/Attendance/report' }]`. `token` is a
 * new session token and `open` a statistics screen to open; either may be missing.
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
