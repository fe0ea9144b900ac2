import { nav } from '@/navigation/stack'
import { settings } from '@/settings'
import { loading } from '@/ui/feedback'
import { onBackKey } from './app'
import { followBackButton, goBack } from './back'
import { onPhone } from './native'
import { onPush, pushId } from './push'
import { store } from './store'

/** Once per start of the client. */
export function startPhone() {
  void keepPushId()
  if (onPhone()) void onBackKey(goBack)
  else followBackButton()
  // The login screen logs in again by itself and leads to fresh to-dos.
  onPush('click', () => setTimeout(() => nav.open('pages/Login/index'), 1000))
}

/** Runs when a notification arrives; the screen that shows counts refreshes them. */
export const onNotification = (handler: () => void) => onPush('receive', handler)

/** The login sends the id. A known one serves at once and is replaced when the push service gives another. */
async function keepPushId() {
  const ready = store.get('cid') || !settings.pushService ? undefined : loading('正在初始化')
  store.set('cid', await pushId())
  ready?.()
}
