import { onPhone } from './native'

// A browser on a computer has no orientation to lock.
export async function lockPortrait() {
  if (!onPhone()) return
  const { ScreenOrientation } = await import('@capacitor/screen-orientation')
  await ScreenOrientation.lock({ orientation: 'portrait' })
}

export async function unlockOrientation() {
  if (!onPhone()) return
  const { ScreenOrientation } = await import('@capacitor/screen-orientation')
  await ScreenOrientation.unlock()
}
