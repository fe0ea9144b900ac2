import { nav, top } from '@/navigation/stack'
import { store } from '@/phone/store'
import { toast } from '@/ui/feedback'
import { accountNow, here } from './account'
import { Cancelled, NoAnswer, NotSent, Refusal } from './errors'
import { isLoggedOut, loginScreen } from './loggedOut'
import { logIn, storedSecret } from './session'

let login: Promise<boolean> | undefined
let leaving: Promise<void> | undefined

/**
 * What a call is sent with. Note it before the call, so that only this session is renewed. In a window whose account is
 * no longer logged in there is none, and nothing may be sent.
 */
export function sessionNow() {
  if (isLoggedOut()) throw new Cancelled()
  return { token: store.get('token') as string, account: accountNow() }
}
type Session = ReturnType<typeof sessionNow>

/**
 * Replaces an expired token by logging in again. If that is refused, the user is taken to the login screen. The caller
 * hears of it before, so that a form knows that nothing was saved.
 */
export async function renewSession(refused: Session) {
  if (!leaving && (await logInAgain(refused))) return
  void (leaving ??= goToLogin().finally(() => (leaving = undefined)))
  throw new Cancelled()
}

/**
 * Logs in with the stored account, unless the refused token has been replaced meanwhile. Gives false if the account is
 * refused. Requests that fail together share one login.
 */
export async function logInAgain({ token, account }: Session): Promise<boolean> {
  // Repeated now, the call would go out with the token of another account, maybe even of another server.
  if (account !== sessionNow().account) throw new Cancelled()
  if (!login && store.get('token') !== token) return true
  return (login ??= useStoredAccount(token).finally(() => (login = undefined)))
}

async function useStoredAccount(expired: string): Promise<boolean> {
  const password = await storedSecret('upwd')
  const account = store.get('uname')
  if (store.get('loginstatus') !== true || !account || !password) return false
  store.remove('token')
  try {
    await logIn(account, password)
    return true
  } catch (error) {
    if (error instanceof Cancelled) throw error
    // The old token is put back, or a request still under way would think that the session had been renewed.
    store.set('token', expired)
    if (error instanceof Refusal) return false
    // Only the login's response was lost. The original request was rejected for its token, and changed nothing.
    throw error instanceof NoAnswer ? new NotSent(error.message) : error
  }
}

async function goToLogin() {
  // After a logout, calls that were made before it may still be refused.
  if (top.value?.path === loginScreen) return
  store.remove('token')
  toast.fail('请重新登录', { duration: 1000, mask: true })
  await new Promise((resolve) => setTimeout(resolve, 1000))
  await nav.relaunch(loginScreen)
  here.login = undefined
}
