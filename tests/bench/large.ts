/*
 * Mounts the whole app with an invented family of 2000 rows and 60 form fields. The screens are
 * registered and the login is finished before the address's hash picks the first screen: `#index`
 * opens `bench/index`.
 */
import { createApp } from 'vue'
import App from '@/App.vue'
import { nav, register } from '@/navigation'
import { store } from '@/phone/store'
import { amount, dateTime, family, input, screensOfArea } from '@/records'
import { post, type Api } from '@/server/request'
import { logIn } from '@/server/session'
import '@/theme.css'
import { labels, rows } from './rows'

/**
 * The rows come without a request. `post` only lends the function its properties, which `Api` asks
 * for.
 */
const load: Api = Object.assign(async () => rows, post('/bench'))

const Large = family({
  directory: 'bench',
  name: '大量记录',
  code: 'DesignConcept',
  key: 'id',
  list: {
    load,
    title: 'pName',
    lines: [
      ['单位：', 'unit'],
      ['金额(元)：', 'money', amount],
      ['创建时间：', 'time', dateTime],
    ],
    state: 'state',
  },
  form: { save: post('/bench'), fields: labels.map((label, index) => input.text(label, `field${index}`)) },
})

register({ owns: ['bench/'], load: async () => ({ screens: screensOfArea([Large]) }) })
store.set('url', location.origin)
await logIn('demo', 'Demo@2026')
createApp(App).mount('#app')
await nav.relaunch(`bench/${location.hash.slice(1)}`)
