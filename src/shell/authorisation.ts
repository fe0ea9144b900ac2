import { settings } from '@/settings'

/** Where the user lets an official account in; the web host learns from `state` whose account it is. */
export function authorisationPage(appid: string, user: string, token: string): string {
  // The token goes to nobody while it isn't known who takes it.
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
