interface Bridge {
  isNativePlatform(): boolean
  getPlatform(): string
  convertFileSrc(path: string): string
}

/** What the app's shell puts on the page; in a browser there is nothing. */
export const bridge = () => (globalThis as { Capacitor?: Bridge }).Capacitor

/** Plugins are loaded only there, so that a browser never fetches them. */
export const onPhone = () => bridge()?.isNativePlatform() === true
