/*
 * Mounts a single component with the token of a demo login, without the app around it.
 */
import { createApp } from 'vue'
import { store } from '@/phone/store'
import { logIn } from '@/server/session'
import BareRecords from './BareRecords.vue'

store.set('url', location.origin)
const data = await logIn('demo', 'Demo@2026')
createApp(BareRecords, { token: data.token }).mount('#app')
