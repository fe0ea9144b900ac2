import { Dialog } from 'vant'
import 'vant/es/dialog/style'
import { createApp, h, ref } from 'vue'
import { nav } from '@/navigation/stack'
import { store } from '@/phone/store'
import { accountNow, here } from './account'

// The windows of a browser share one login. What a window sends after another one has logged somebody else in would be
// filed in that person's name. So it is closed off until its own account is logged in again, here or there.

export const loginScreen = 'pages/Login/index'

const shown = ref(false)
let place: Element | undefined

/** Whether another window has ended this one's login. This window then says so. */
export function isLoggedOut(): boolean {
  const { login } = here
  shown.value = !!login && (login.owner !== accountNow() || store.get('loginstatus') !== true)
  if (shown.value && !place) createApp(notice).mount((place = document.body.appendChild(document.createElement('div'))))
  return shown.value
}

const notice = () =>
  h(Dialog as object, {
    show: shown.value,
    transitionAppear: true,
    title: '已退出登录',
    message: `${here.login?.name}已在其他窗口退出登录，此页面不再提交任何内容。没有填完的表单会在重新登录后恢复。`,
    confirmButtonText: '重新登录',
    // Otherwise the field behind it would keep the focus.
    onOpened: () => place!.querySelector<HTMLElement>('.van-dialog')!.focus(),
    onConfirm: logInAnew,
  })

async function logInAnew() {
  // It may have been logged in again in the other window.
  if (!isLoggedOut()) return
  await nav.relaunch(loginScreen, { account: here.login!.account })
  here.login = undefined
  shown.value = false
}

globalThis.addEventListener?.('storage', isLoggedOut)
