interface Bridge {
  isNativePlatform(): boolean
  getPlatform(): string
  convertFileSrc(path: string): string
}

/**
 * The global that the native app injects; undefined in a browser. Only an own property counts, because an element named
 * "Capacitor" in a rich text would also appear as a global.
 */
export const bridge = () =>
  Object.hasOwn(globalThis, 'Capacitor') ? (globalThis as { Capacitor?: Bridge }).Capacitor : undefined

/** Whether the client runs in the native app. Plugins are imported only then, so that a browser never loads them. */
export const onPhone = () => bridge()?.isNativePlatform() === true
