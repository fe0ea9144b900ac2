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

// The bundler asks for a style sheet only once; one that a lost network kept back is asked for until it comes.
const styleLost = ({ target }: Event) => {
  if (target instanceof HTMLLinkElement && target.rel === 'stylesheet') setTimeout(() => target.replaceWith(target.cloneNode()), 500)
}
addEventListener('error', styleLost, true)

// The client appears with its first screen, drawn once; the rest can wait for that.
void nav.relaunch('pages/Login/index').then(() => {
  app.mount('#app')
  setTimeout(startPhone)
})
