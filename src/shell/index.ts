import type { Screens } from '@/navigation'
import { settings } from '@/settings'
import Login from './Login.vue'

const testPage = (address: string) => async () => ({ default: { view: (await import('./TestPage.vue')).default, props: { address } } })

/** The login is every start's first screen, so it comes with the client itself. */
export const screens: Screens = {
  'pages/Login/index': Login,
  'pages/Home/index': () => import('./Home.vue'),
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
