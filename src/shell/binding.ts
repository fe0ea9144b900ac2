import { scan } from '@/phone/scanner'
import { store } from '@/phone/store'
import { GetConfigValuesByCodes } from '@/server/api/config'
import { isTokenError } from '@/server/request'
import { logOut } from '@/server/session'
import { accepted, reach } from '@/server/transport'

/** The server's address in a login code. Posters carry a "#" too, and a code typed by hand may end with a slash. */
const serverIn = (code: string) => /^\s*(https?:\/\/[^\s/]\S*?)\/*\s*$/i.exec(code.split('#')[1] ?? '')?.[1]

/** Another server than before gets neither the token nor the stored password. */
function bindTo(url: string) {
  if (url === store.get('url')) return
  store.remove('token')
  logOut()
  store.set('url', url)
}

/** Scans a login code and binds the client to its server. Gives false if it is no such code. */
export async function scanServer(): Promise<boolean | undefined> {
  const code = await scan()
  if (code === undefined) return
  const url = serverIn(code)
  if (!url) return false
  bindTo(url)
  store.set('result', code.split('#')[0])
  return true
}

/** Stores the company's name, unless the server tells it only to those who have logged in. */
export async function readCompanyName() {
  const { method, path } = GetConfigValuesByCodes
  const url = store.get('url')
  // Asked outside of any session, so that nothing is renewed for a server to which nobody has logged in.
  const answer = await reach({ url: path, method, data: { codes: 'companyName' } })
  // Another code may have been scanned meanwhile.
  if (url !== store.get('url') || isTokenError(answer.data)) return
  store.set('companyName', String(accepted(answer).data?.companyName ?? ''))
  store.set('logohidden', true)
}
