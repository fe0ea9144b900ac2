import { onPhone } from './native'

export interface Position {
  longitude: number
  latitude: number
}

/** Where the phone is, in WGS-84. Fails when the user refuses or nothing is found. */
export async function currentPosition(): Promise<Position> {
  const options = { enableHighAccuracy: true, timeout: 10_000, maximumAge: 30_000 }
  if (onPhone()) {
    const { Geolocation } = await import('@capacitor/geolocation')
    return (await Geolocation.getCurrentPosition(options)).coords
  }
  return new Promise((resolve, reject) => {
    if (!navigator.geolocation) return reject(new Error('no position'))
    navigator.geolocation.getCurrentPosition(({ coords }) => resolve(coords), reject, options)
  })
}
