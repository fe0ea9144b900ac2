import { canGoBack, nav, top } from '@/navigation/stack'
import { closePopup } from '@/phone/back'
import { setTaskAside } from '@/workflow/handover'

const login = 'pages/Login/index'
const tasks = 'pageJ/Task/index'

/** Whether the login or the first change of password is shown. The user has to pass them before anything else. */
const isLogin = () => (!canGoBack() && !top.value?.route.tab) || top.value?.path === login

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** Shows what a tapped notification is about, and loses nothing that the user has entered. */
export async function followNotification() {
  if (isLogin()) return
  await pause(1000)
  // Popups lie above every screen. They close as with the back key, unless they need an answer.
  while (!isLogin() && (top.value?.writing || closePopup())) await pause(300)
  if (isLogin()) return
  // The login screen logs in again by itself and opens the home screen with fresh to-do counts.
  if (!canGoBack()) return nav.open(login)
  if (top.value?.path === tasks) return void top.value.emit('show')
  const resume = setTaskAside()
  await nav.open(tasks)
  top.value?.on('close', resume)
}
