import { version } from '../../package.json'
import { bridge, onPhone } from './native'

export const systemName = () => (bridge()?.getPlatform() ?? 'web') as 'android' | 'ios' | 'web'

/** Minimises the app instead of quitting, so that a half-filled form is still there when the user returns. */
export async function leaveApp() {
  if (!onPhone()) return history.back()
  const { App } = await import('@capacitor/app')
  await App.minimizeApp()
}

export async function installedVersion(): Promise<string> {
  if (!onPhone()) return version
  const { App } = await import('@capacitor/app')
  return (await App.getInfo()).version
}

/** Only http and https addresses may be opened: other schemes could run a script or start another app. */
export const isWebAddress = (url: string) => /^https?:\/\//i.test(url)

export async function openInSystemBrowser(url: string) {
  if (!isWebAddress(url)) return
  if (!onPhone()) return void window.open(url, '_blank', 'noopener')
  const { Browser } = await import('@capacitor/browser')
  await Browser.open({ url })
}
