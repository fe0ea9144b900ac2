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
  // The plugin needs services that many phones come without; the page's own question doesn't.
  return Geolocation.getCurrentPosition(options).then(({ coords }) => coords, askBrowser)
}

const askBrowser = () =>
  new Promise<Position>((resolve, reject) => {
    if (!navigator.geolocation) return reject(new Error('no position'))
    navigator.geolocation.getCurrentPosition(({ coords }) => resolve(coords), reject, options)
  })
