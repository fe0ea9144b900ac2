import { settings } from '@/settings'

/** The page on which the user authorises an official account. `state` tells the web host which user it is. */
export function authorisationPage(appid: string, user: string, token: string): string {
  // The address contains the session token, so there is none unless a web host is set to receive it.
  if (!settings.webHost) return ''
  const query = new URLSearchParams({
    appid,
    redirect_uri: `${settings.webHost}/Offiaccount/Index`,
    response_type: 'code',
    scope: 'snsapi_userinfo',
    state: `${user}|${token}`,
  })
  return `${settings.accountHost}/connect/oauth2/authorize?${query}#wechat_redirect`
}
