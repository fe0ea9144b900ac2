import { fetched } from '@/navigation/fetched'
import { store } from '@/phone/store'
import { seal, unseal } from '@/phone/vault'
import { accountNow, here } from './account'
import { Cancelled, NoAnswer, saying } from './errors'
import { accepted, reach } from './transport'

/** What the server answers to a login, stored whole under "userinfo". */
interface LoginInfo {
  token: string
  user: { id: string; name: string; uFirstLogin?: unknown; cId?: string; attendanceGroup?: { agId: string }[] }
  roles: (string | number)[]
}

/** The id of the logged-in user's company. */
export const ownCompany = () => (store.get('userinfo') as Partial<LoginInfo>).user?.cId

export const sm2 = () => import('./sm2')

/** Encrypts a password with SM2 under the platform's public key. The result is different each time. */
export const encryptPassword = (password: string): Promise<string> =>
  fetched(sm2)
    .then(({ encrypt }) => encrypt(password))
    .catch(saying('密码加密失败，请检查网络后重试'))

/** Ends the automatic login. The answer to a login that is still under way, in any window, no longer counts. */
export function logOut() {
  store.set('logouts', (store.get('logouts') || 0) + 1)
  store.set('loginstatus', false)
  here.login = undefined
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
  const before = store.get('logouts')
  // Another server may have been bound meanwhile. It must not get this password, nor its answer count.
  const unlessLoggedOut = () => {
    if (before !== store.get('logouts')) throw new Cancelled()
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
  // The id comes first: another window may see the new token before the rest, and must know that it isn't its own.
  store.set('userID', info.user.id)
  store.set('token', info.token)
  store.set('username', info.user.name)
  store.set('userinfo', info)
  store.set('uname', account)
  store.set('upwd', sealed)
  store.set('encrypt', cipher)
  store.set('upwdUrl', store.get('url'))
  store.set('loginstatus', true)
  here.login = { owner: accountNow(), account, name: info.user.name }
  return info
}
