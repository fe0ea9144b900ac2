import type { Screens } from '@/navigation'
import { settings } from '@/settings'
import Login from './Login.vue'

const testPage = (address: string) => ({ load: () => import('./TestPage.vue'), props: { address } })

/** With the tab bar, which stands below it. */
const home = () => Promise.all([import('./Home.vue'), import('@/navigation/TabBar.vue')]).then(([view]) => view)

export const screens: Screens = {
  // The login is in the main bundle, since every start shows it first.
  'pages/Login/index': async () => ({ default: Login }),
  'pages/Home/index': home,
  'pages/Home/Offiaccount': () => import('./Offiaccount.vue'),
  'pages/Mine/index': () => import('./Mine.vue'),
  'pages/Mine/personalDetails': () => import('./PersonalDetails.vue'),
  'pages/Mine/changePassword': () => import('./ChangePassword.vue'),
  'pages/Mine/edition': () => import('./About.vue'),
  'pages/Mine/bim': testPage(settings.testPages.player),
  'pages/Mine/bimtest': testPage(settings.testPages.features),
  'pages/Mine/useragent': testPage(settings.testPages.userAgent),
  'pageG/system1/index': () => import('./SystemMenu.vue'),
}
