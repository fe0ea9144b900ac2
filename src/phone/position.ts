import { inTime } from './inTime'

export interface Position {
  longitude: number
  latitude: number
}

/** The browser counts its `timeout` only from the moment when the user has allowed it, for which this leaves time. */
const forPermission = 30_000

/**
 * Where the phone is, in WGS-84. It asks the web view itself: the plugin for it wants Google's services, and offers to
 * install them.
 */
export async function currentPosition(): Promise<Position> {
  try {
    return await ask(true, 10_000)
  } catch (error) {
    // No code means no answer at all: the question for permission may still be open.
    if (isRefused(error) || !codeOf(error)) throw error
    // Until its error has been dealt with entirely, the first question would make the second one as demanding.
    await new Promise((resolve) => setTimeout(resolve))
    // Indoors there may be no satellites, only the position of the network.
    return ask(false, 20_000)
  }
}

const codeOf = (error: unknown) => (error as Partial<GeolocationPositionError>).code

/** Whether the position is missing because the client may not know it. */
export const isRefused = (error: unknown) => codeOf(error) === 1

const ask = (enableHighAccuracy: boolean, timeout: number) =>
  inTime(
    timeout + forPermission,
    () =>
      new Promise<Position>((resolve, reject) => {
        if (!navigator.geolocation) return reject(new Error('no position'))
        const options = { enableHighAccuracy, timeout, maximumAge: 30_000 }
        navigator.geolocation.getCurrentPosition(({ coords }) => resolve(coords), reject, options)
      }),
  )
