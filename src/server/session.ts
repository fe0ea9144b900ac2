import { nav, top } from '@/navigation/stack'
import { store } from '@/phone/store'
import { seal, unseal } from '@/phone/vault'
import { toast } from '@/ui/feedback'
import { accountNow } from './account'
import { Cancelled, NoAnswer, NotSent, Refusal } from './errors'
import { accepted, reach } from './transport'

/** What the server answers to a login, stored whole under "userinfo". */
interface LoginInfo {
  token: string
  user: { id: string; name: string; uFirstLogin?: unknown; cId?: string; attendanceGroup?: { agId: string }[] }
  roles: (string | number)[]
}

/** The id of the logged-in user's company. */
export const ownCompany = () => (store.get('userinfo') as Partial<LoginInfo>).user?.cId

/** Encrypts a password with SM2 under the platform's public key. The result is different each time. */
export async function encryptPassword(password: string): Promise<string> {
  const { encrypt } = await import('./sm2')
  return encrypt(password)
}

let logouts = 0

/** Ends the automatic login. The answer to a login that is still under way no longer counts. */
export function logOut() {
  logouts++
  store.set('loginstatus', false)
}

/**
 * Decrypts what the last login stored: the password ("upwd") or its cipher ("encrypt"). Gives '' while another server
 * is bound than the one that it was typed for.
 */
export async function storedSecret(key: 'upwd' | 'encrypt'): Promise<string> {
  const secret = await unseal(store.get(key))
  return store.get('upwdUrl') === store.get('url') ? secret : ''
}

/** Logs in and stores the session. */
export async function logIn(account: string, password: string): Promise<LoginInfo> {
  const before = logouts
  // Another server may have been bound meanwhile. It must not get this password, nor its answer count.
  const unlessLoggedOut = () => {
    if (before !== logouts) throw new Cancelled()
  }
  const uPassword = await encryptPassword(password).finally(unlessLoggedOut)
  const record = {
    url: '/api/v1/SystemManage/loginNotCode',
    method: 'POST' as const,
    data: { uAccount: account, uPassword, uPushId: store.get('cid') },
  }
  // A short timeout, so that a dead server doesn't block the login screen: the user may need to scan another code.
  const sent = Promise.all([reach(record, 15_000), seal(password), encryptPassword(password).then(seal)])
  const [answer, sealed, cipher] = await sent.finally(unlessLoggedOut)
  const info: LoginInfo = accepted(answer, '登录失败').data
  // This says nothing about the account, so it isn't a refusal that would end the session.
  if (!info?.token || !info.user) throw new NoAnswer('登录失败，请稍后重试')
  store.set('token', info.token)
  store.set('username', info.user.name)
  store.set('userID', info.user.id)
  store.set('userinfo', info)
  store.set('uname', account)
  store.set('upwd', sealed)
  store.set('encrypt', cipher)
  store.set('upwdUrl', store.get('url'))
  store.set('loginstatus', true)
  return info
}

const loginScreen = 'pages/Login/index'

let login: Promise<boolean> | undefined
let leaving: Promise<void> | undefined

/** What a call is sent with. Note it before the call, so that only this session is renewed. */
export const sessionNow = () => ({ token: store.get('token') as string, account: accountNow() })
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
  if (account !== accountNow()) throw new Cancelled()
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
}
