import { createApp } from 'vue'
import App from './App.vue'
import { registerEverything } from './areas'
import { nav } from './navigation'
import { report } from './server/errors'
import { startPhone } from './shell/start'
import './theme.css'

registerEverything()

const app = createApp(App)
app.config.errorHandler = report
addEventListener('unhandledrejection', (event) => {
  event.preventDefault()
  report(event.reason)
})

// The client appears with its first screen, drawn once; the rest can wait for that.
void nav.relaunch('pages/Login/index').then(() => {
  app.mount('#app')
  setTimeout(startPhone)
})
