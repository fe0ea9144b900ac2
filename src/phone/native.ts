interface Bridge {
  isNativePlatform(): boolean
  getPlatform(): string
  convertFileSrc(path: string): string
}

/** What the app's shell puts on the page; in a browser there is nothing, whatever an element of a rich text is named. */
export const bridge = () =>
  Object.hasOwn(globalThis, 'Capacitor') ? (globalThis as { Capacitor?: Bridge }).Capacitor : undefined

/** Plugins are loaded only there, so that a browser never fetches them. */
export const onPhone = () => bridge()?.isNativePlatform() === true
