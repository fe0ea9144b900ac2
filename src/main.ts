import './polyfills'
import { createApp } from 'vue'
import App from './App.vue'
import { registerEverything } from './areas'
import { nav } from './navigation'
import { onPhone } from './phone/native'
import { report } from './server/errors'
import { startPhone } from './shell/start'
import { guardAgainstDoubleTaps } from './ui/doubleTap'
import './theme.css'

registerEverything()

const app = createApp(App)
app.config.errorHandler = report
addEventListener('unhandledrejection', (event) => {
  event.preventDefault()
  report(event.reason)
})

// The app is mounted only when its first screen is ready, so that it renders once. The rest of the start-up waits
// until that screen has been painted; a timer alone may fire before the frame.
async function start() {
  if (onPhone()) await import('./phone/store-copy').then(({ secureStore }) => secureStore()).catch(() => {})
  await nav.relaunch('pages/Login/index')
  app.mount('#app')
  requestAnimationFrame(() => {
    setTimeout(guardAgainstDoubleTaps)
    setTimeout(startPhone)
  })
}
void start()
