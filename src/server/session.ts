import { nav } from '@/navigation'
import { store } from '@/phone/store'
import { seal, unseal } from '@/phone/vault'
import { toast } from '@/ui/feedback'
import { Cancelled, NoAnswer, NotSent, Refusal } from './errors'
import { accepted, reach } from './transport'

/** What the server answers to a login, stored whole under "userinfo". */
interface LoginInfo {
  token: string
  user: { id: string; name: string; uFirstLogin?: unknown; cId?: string; attendanceGroup?: { agId: string }[] }
  roles: (string | number)[]
}

/** The company of whoever is logged in. */
export const ownCompany = () => (store.get('userinfo') as Partial<LoginInfo>).user?.cId

/** The password as the platform takes it: SM2 under its public key, each time a different text. */
export async function encryptPassword(password: string): Promise<string> {
  const { encrypt } = await import('./sm2')
  return encrypt(password)
}

async function keepCipher(password: string) {
  store.set('encrypt', await seal(await encryptPassword(password)))
}

/** Logs in and stores the session. */
export async function logIn(account: string, password: string): Promise<LoginInfo> {
  const record = {
    url: '/api/v1/SystemManage/loginNotCode',
    method: 'POST' as const,
    data: { uAccount: account, uPassword: await encryptPassword(password), uPushId: store.get('cid') },
  }
  // A silent server must not hold the login screen: another code may have to be scanned.
  const [answer] = await Promise.all([reach(record, 15_000), keepCipher(password)])
  const info: LoginInfo = accepted(answer, '登录失败').data
  store.set('token', info.token)
  store.set('username', info.user.name)
  store.set('userID', info.user.id)
  store.set('userinfo', info)
  store.set('uname', account)
  store.set('upwd', await seal(password))
  store.set('loginstatus', true)
  return info
}

let renewal: Promise<void> | undefined

/** Replaces an expired token. Calls that fail together share one renewal, and one way to the login screen. */
export function renewSession(refusedToken: string): Promise<void> {
  if (!renewal && store.get('token') !== refusedToken) return Promise.resolve()
  return (renewal ??= renew(refusedToken).finally(() => (renewal = undefined)))
}

async function renew(expired: string) {
  store.remove('token')
  const account = store.get('uname')
  if (store.get('loginstatus') === true && account) {
    try {
      return void (await logIn(account, await unseal(store.get('upwd'))))
    } catch (error) {
      if (!(error instanceof Refusal)) {
        // The session stays as it was, so that a call still on its way tries again instead of taking it for renewed.
        store.set('token', expired)
        // Only the login's answer is missing. The call that waits for it was turned away, and changed nothing.
        throw error instanceof NoAnswer ? new NotSent(error.message) : error
      }
    }
  }
  toast.fail('请重新登录', { duration: 1000, mask: true })
  await new Promise((resolve) => setTimeout(resolve, 1000))
  await nav.relaunch('pages/Login/index')
  throw new Cancelled()
}
