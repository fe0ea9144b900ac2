import { onPhone } from './native'

/** Sooner than this nobody has seen the camera and closed it again. */
const atOnce = 1000

/**
 * Opens the camera of a file field. Gives false if it stays closed because the app may not use it: the field then gets
 * `cancel` at once, but nothing at all in web views before Chromium 113.
 */
export async function openCamera(field: HTMLInputElement): Promise<boolean> {
  const pressed = performance.now()
  const known = new AbortController()
  const opened = new Promise<boolean>((resolve) => {
    const on = (target: EventTarget, name: string, answer: () => boolean) =>
      target.addEventListener(name, () => resolve(answer()), { signal: known.signal })
    on(field, 'cancel', () => performance.now() - pressed > atOnce)
    on(field, 'change', () => true)
    on(document, 'visibilitychange', () => true)
    // The camera takes the focus from the client, and so does the question for the permission.
    setTimeout(() => resolve(!document.hasFocus()), 2 * atOnce)
  })
  field.click()
  const isOpen = !onPhone() || (await opened)
  known.abort()
  return isOpen
}

/** Removes the photos of earlier starts: the app's shell keeps each one in this folder of the app, and never deletes it. */
export async function removePhotos() {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  // Up to Android 10 the plugin may want a permission, which nobody should be asked for at the start.
  if ((await Filesystem.checkPermissions()).publicStorage !== 'granted') return
  await Filesystem.rmdir({ path: 'Pictures', directory: Directory.External, recursive: true })
}
