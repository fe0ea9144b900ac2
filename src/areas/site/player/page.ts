// The script of the camera player's page. Everything after the "?" in the page's address is the stream's address.
import theme from '@/theme.css?inline'
import { OwnPlayer } from './OwnPlayer'
import looks from './page.css?inline'
import type { Player, PlayerSettings } from './player'

const JSPlugin = (window as { JSPlugin?: new (settings: PlayerSettings) => Player }).JSPlugin ?? OwnPlayer

document.head.append(Object.assign(document.createElement('style'), { textContent: theme + looks }))
document.querySelector('main')!.hidden = false

const narrow = document.body.clientWidth < 992
const mode = 'MediaSource' in window ? 0 : 1
const address = location.search.slice(1)

const log =
  (what: string) =>
  (...told: unknown[]) =>
    console.debug(`player: ${what}`, ...told)

const logged = (operation: string, answer: Promise<unknown>) =>
  void Promise.resolve(answer).then(log(operation), log(`${operation} failed`))

function start(): Player {
  const player = new JSPlugin({
    szId: 'player',
    szBasePath: './',
    iMaxSplit: 4,
    iCurrentSplit: narrow ? 1 : 2,
    openDebug: true,
    oStyle: { borderSelect: narrow ? '#000' : '#FFCC00' },
  })
  const callbacks = player.JS_SetWindowControlCallback({
    windowEventSelect: log('window selected'),
    pluginErrorHandler: log('error'),
    windowEventOver() {},
    windowEventOut() {},
    windowEventUp() {},
    windowFullCcreenChange: log('full screen'),
    firstFrameDisplay: log('first frame'),
    performanceLack: log('too slow to decode'),
  })
  logged('callbacks', callbacks)
  logged('arrange', player.JS_ArrangeWindow(1))
  logged('play', player.JS_Play(address, { playURL: address, mode }, player.currentWindowIndex))
  return player
}

const player = address ? start() : undefined

addEventListener('resize', () => player && logged('resize', player.JS_Resize()))

// The client asks for this where the web view has no full screen of its own.
addEventListener('message', ({ source, data }) => {
  if (source !== parent) return
  document.body.classList.toggle('filled', data === 'fill')
  if (player) logged('resize', player.JS_Resize())
})

document.querySelector('button')!.onclick = () => {
  // This page runs in a frame and can't reach the phone's features, so it asks the client around it.
  parent.postMessage('unlockOrientation', location.origin)
  if (player) logged('full screen', player.JS_FullScreenDisplay(true))
}
