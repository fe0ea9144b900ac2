import { canGoBack, nav } from '@/navigation/stack'
import { closePopup, onBackKey } from '@/phone/back'
import { onPhone } from '@/phone/native'
import { onPush, pushId } from '@/phone/push'
import { store } from '@/phone/store'
import { settings } from '@/settings'
import { loading } from '@/ui/feedback'

/** Once per start of the client. */
export function startPhone() {
  void keepPushId()
  if (onPhone()) import('@/phone/camera').then(({ removePhotos }) => removePhotos()).catch(() => {})
  // The back key closes an open popup if there is one, and otherwise the screen.
  void onBackKey(() => closePopup() || nav.back(), canGoBack)
  onPush('click', async () => (await import('./notification')).followNotification())
}

let keeping: Promise<void> | undefined

/** Stores the push id, once per start. An id from an earlier start is used until the push service has answered. */
const keepPushId = () => (keeping ??= askPushId())

async function askPushId() {
  const ready = store.get('cid') || !settings.pushService ? undefined : loading('正在初始化')
  store.set('cid', await pushId())
  ready?.()
}

/** Waits until a push id is stored, since the login sends it. Only the very first start has to wait. */
export async function pushIdKept() {
  if (!store.get('cid')) await keepPushId()
}
