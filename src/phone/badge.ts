import { onPhone } from './native'

/** Sets the number on the app's icon; 0 removes it. Not every launcher shows one. */
export async function setBadge(count: number) {
  if (onPhone()) {
    const { Badge } = await import('@capawesome/capacitor-badge')
    await Badge.set({ count }).catch(() => {})
  } else await navigator.setAppBadge?.(count).catch(() => {})
}
