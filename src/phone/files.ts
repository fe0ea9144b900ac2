import { holdBackButton } from './back'
import type { TemporaryFile } from './download'
import { bridge, onPhone } from './native'
import type { Tab } from './tab'

/** File operations, implemented once for the phone and once for the browser. Each rejects if it fails. */
interface Files {
  /** Gives undefined if the server refuses the file. Calls `heard` whenever a part of it arrives. */
  download(
    address: string,
    name: string,
    type: string,
    heard: () => void,
    signal: AbortSignal,
  ): Promise<TemporaryFile | undefined>
  /** Opens a document in the system's viewer for its type. In a browser it opens in the `tab` that waits for it, if any. */
  openDocument(file: TemporaryFile, tab?: Tab): Promise<void>
  /** Gives the place where the user finds the picture, or nothing where the system shows that by itself. */
  saveToAlbum(file: TemporaryFile): Promise<string | void>
  saveToApp(file: TemporaryFile): Promise<void>
  /** Puts a copy where other apps and the user find it, in the folder "Tarvex", and gives that place. */
  saveToSharedFolder(file: TemporaryFile): Promise<string | void>
}

export const files = (): Promise<Files> => (onPhone() ? import('./files-phone') : import('./files-browser'))

/** The address to use as an image's `src`. */
export const sourceOf = ({ path }: TemporaryFile) => bridge()?.convertFileSrc(path) ?? path

/**
 * Shows the picture full screen; the user can swipe to the others in `among`. Rejects if it can't be decoded, or if
 * `ended` is aborted before it is shown.
 */
export async function previewImage(file: TemporaryFile, among = [file], ended?: AbortSignal) {
  const picture = new Image()
  picture.src = sourceOf(file)
  await picture.decode()
  const [{ showImagePreview }] = await Promise.all([
    import('vant/es/image-preview'),
    import('vant/es/image-preview/style'),
  ])
  ended?.throwIfAborted()
  showImagePreview({
    images: among.map(sourceOf),
    startPosition: among.indexOf(file),
    showIndex: among.length > 1,
    closeable: true,
    onClose: holdBackButton(),
  })
}
