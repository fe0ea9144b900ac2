export interface PlayerSettings {
  /** The id of the element that holds the video. */
  szId: string
  szBasePath: string
  iMaxSplit: number
  iCurrentSplit: number
  openDebug: boolean
  oStyle: { borderSelect: string }
}

export type PlayerCallbacks = Record<
  | 'windowEventSelect'
  | 'pluginErrorHandler'
  | 'windowEventOver'
  | 'windowEventOut'
  | 'windowEventUp'
  | 'windowFullCcreenChange'
  | 'firstFrameDisplay'
  | 'performanceLack',
  (...told: unknown[]) => void
>

/** The methods that the page calls. Both the camera maker's player and `OwnPlayer` have them. */
export interface Player {
  currentWindowIndex: number
  JS_SetWindowControlCallback(callbacks: PlayerCallbacks): Promise<unknown>
  JS_ArrangeWindow(split: number): Promise<unknown>
  /** Mode 0 plays through the web view's `MediaSource`, mode 1 with the player's own decoder. */
  JS_Play(address: string, play: { playURL: string; mode: 0 | 1 }, windowIndex: number): Promise<unknown>
  JS_Resize(): Promise<unknown>
  JS_FullScreenDisplay(full: boolean): Promise<unknown>
}
