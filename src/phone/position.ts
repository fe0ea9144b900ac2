import { onPhone } from './native'

export interface Position {
  longitude: number
  latitude: number
}

const options = { enableHighAccuracy: true, timeout: 10_000, maximumAge: 30_000 }

/** Where the phone is, in WGS-84. Fails when the user refuses or nothing is found. */
export async function currentPosition(): Promise<Position> {
  if (!onPhone()) return askBrowser()
  const { Geolocation } = await import('@capacitor/geolocation')
  // The plugin needs system services that many phones lack. The web view's own geolocation works without them.
  return Geolocation.getCurrentPosition(options).then(({ coords }) => coords, askBrowser)
}

const askBrowser = () =>
  new Promise<Position>((resolve, reject) => {
    if (!navigator.geolocation) return reject(new Error('no position'))
    navigator.geolocation.getCurrentPosition(({ coords }) => resolve(coords), reject, options)
  })
