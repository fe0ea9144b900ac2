import { canGoBack, nav } from '@/navigation/stack'
import { loading } from '@/ui/feedback'
import { onBackKey } from './app'
import { onPush, pushId } from './push'
import { store } from './store'

/** Once per start of the client. */
export function startPhone() {
  void keepPushId()
  void onBackKey(() => nav.back())
  guardHistory()
  onPush('click', () => setTimeout(() => nav.open('pages/Login/index'), 1000))
}

/** Runs when a notification arrives; the screen that shows counts refreshes them. */
export const onNotification = (handler: () => void) => onPush('receive', handler)

async function keepPushId() {
  const ready = store.get('cid') ? () => {} : loading('正在初始化')
  store.set('cid', await pushId())
  ready()
}

function guardHistory() {
  history.pushState({ guard: true }, '')
  addEventListener('popstate', async () => {
    const deep = canGoBack()
    await nav.back()
    if (deep) history.pushState({ guard: true }, '')
  })
}
