import { createApp } from 'vue'
import App from './App.vue'
import { registerEverything } from './areas'
import { nav } from './navigation'
import { startPhone } from './phone/start'
import { report } from './server/errors'
import './theme.css'

registerEverything()
startPhone()

const app = createApp(App)
app.config.errorHandler = report
addEventListener('unhandledrejection', (event) => {
  event.preventDefault()
  report(event.reason)
})

// The client appears with its first screen, so that everything is drawn once.
void nav.relaunch('pages/Login/index').then(() => app.mount('#app'))
