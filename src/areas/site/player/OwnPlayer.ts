import mpegts from 'mpegts.js'
import type { Player, PlayerCallbacks, PlayerSettings } from './player'

// The library would log the stream's address, and anyone who has that address can watch the camera.
mpegts.LoggingControl.enableAll = false

/**
 * The milliseconds to wait for a picture. A stream in another format, or one that expects the camera maker's handshake,
 * connects without an error and then shows nothing.
 */
const patience = 20_000

/**
 * The fallback where the camera maker's player isn't deployed. It has one window, and plays the FLV and MPEG-TS streams
 * that the web view can decode.
 */
export class OwnPlayer implements Player {
  currentWindowIndex = 0
  private frame: HTMLElement
  private video = Object.assign(document.createElement('video'), { muted: true, autoplay: true, playsInline: true })
  private status = document.createElement('div')
  private callbacks?: PlayerCallbacks
  private stream?: mpegts.Player
  private waiting?: number

  constructor({ szId }: PlayerSettings) {
    this.frame = document.getElementById(szId)!
    this.status.setAttribute('role', 'status')
    this.frame.append(this.video, this.status)
    this.frame.onfullscreenchange = () => this.callbacks?.windowFullCcreenChange(!!document.fullscreenElement)
  }

  async JS_SetWindowControlCallback(callbacks: PlayerCallbacks) {
    this.callbacks = callbacks
  }

  async JS_ArrangeWindow(split: number) {
    if (split !== 1) throw new Error('one window only')
  }

  JS_Play(url: string, { mode }: { mode: 0 | 1 }): Promise<void> {
    this.stream?.destroy()
    this.stream = undefined
    this.say('加载中...')
    return new Promise((resolve, reject) => {
      const fail = (text: string, cause: string) => {
        clearTimeout(this.waiting)
        this.say(`${text}，点击重试`, () => void this.JS_Play(url, { mode }).catch(() => {}))
        this.callbacks?.pluginErrorHandler(this.currentWindowIndex, cause)
        reject(new Error(cause))
      }
      if (mode !== 0 || !/^wss?:\/\//i.test(url)) return fail('无法播放该视频', 'not playable')

      const stream = mpegts.createPlayer(
        { type: 'mse', isLive: true, url },
        { enableStashBuffer: false, liveSync: true },
      )
      this.stream = stream
      stream.on(mpegts.Events.ERROR, (kind: string) =>
        fail(kind === mpegts.ErrorTypes.NETWORK_ERROR ? '视频连接失败' : '无法播放该视频', kind),
      )
      stream.on(mpegts.Events.LOADING_COMPLETE, () => fail('视频已中断', 'stream ended'))
      this.waiting = window.setTimeout(() => fail('没有收到视频画面', 'no picture'), patience)
      this.video.onloadeddata = () => {
        clearTimeout(this.waiting)
        this.say('')
        this.callbacks?.firstFrameDisplay(this.currentWindowIndex, this.video.videoWidth, this.video.videoHeight)
        resolve()
      }
      stream.attachMediaElement(this.video)
      stream.load()
    })
  }

  /** Nothing to do: the video resizes with its container. */
  async JS_Resize() {}

  JS_FullScreenDisplay(full: boolean) {
    return full ? this.frame.requestFullscreen() : document.exitFullscreen()
  }

  private say(text: string, pressed?: () => void) {
    this.status.textContent = text
    this.status.onclick = pressed ?? null
  }
}
