import { canGoBack, nav } from '@/navigation/stack'
import { closePopup, onBackKey } from '@/phone/back'
import { onPush, pushId } from '@/phone/push'
import { store } from '@/phone/store'
import { settings } from '@/settings'
import { loading } from '@/ui/feedback'

/** Once per start of the client. */
export function startPhone() {
  void keepPushId()
  // An open popup first, then the screen.
  void onBackKey(() => closePopup() || nav.back(), canGoBack)
  // The login screen logs in again by itself and leads to fresh to-dos.
  onPush('click', () => setTimeout(() => nav.open('pages/Login/index'), 1000))
}

let keeping: Promise<void> | undefined

/** A known id serves at once, and is replaced when the push service gives another. */
const keepPushId = () => (keeping ??= askPushId())

async function askPushId() {
  const ready = store.get('cid') || !settings.pushService ? undefined : loading('正在初始化')
  store.set('cid', await pushId())
  ready?.()
}

/** Every login sends the id; at the very first start it may still be on its way. */
export async function pushIdKept() {
  if (!store.get('cid')) await keepPushId()
}
