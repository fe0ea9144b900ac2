import { inTime } from './inTime'
import { onPhone } from './native'

export interface Position {
  longitude: number
  latitude: number
}

const options = { enableHighAccuracy: true, timeout: 10_000, maximumAge: 30_000 }

/** Includes the time in which the user is asked for permission, which the `timeout` above doesn't. */
const longest = 30_000

/** Where the phone is, in WGS-84. Fails when the user refuses or nothing is found. */
export async function currentPosition(): Promise<Position> {
  // The plugin needs system services that many phones lack. The web view's own geolocation works without them.
  const found = onPhone() && (await inTime(longest, askPlugin).catch(() => undefined))
  return found || inTime(longest, askBrowser)
}

async function askPlugin() {
  const { Geolocation } = await import('@capacitor/geolocation')
  return (await Geolocation.getCurrentPosition(options)).coords
}

const askBrowser = () =>
  new Promise<Position>((resolve, reject) => {
    if (!navigator.geolocation) return reject(new Error('no position'))
    navigator.geolocation.getCurrentPosition(({ coords }) => resolve(coords), reject, options)
  })
