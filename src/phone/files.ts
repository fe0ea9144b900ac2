import { holdBackButton } from './back'
import type { TemporaryFile } from './download'
import { bridge, onPhone } from './native'

/** What the phone does with files. Every operation fails when it isn't done. */
interface Files {
  /** Any answer of the server but the file itself is a failed download. */
  download(address: string, name: string, type: string): Promise<TemporaryFile>
  /** Opens a document in what the system shows its type with. */
  openDocument(file: TemporaryFile): Promise<void>
  saveToAlbum(file: TemporaryFile): Promise<void>
  saveToApp(file: TemporaryFile): Promise<void>
  /** Puts a copy where other apps and the user find it, in the folder "Tarvex". */
  saveToSharedFolder(file: TemporaryFile): Promise<void>
}

export const files = (): Promise<Files> => (onPhone() ? import('./files-phone') : import('./files-browser'))

/** What an image element draws the file by. */
export const sourceOf = ({ path }: TemporaryFile) => bridge()?.convertFileSrc(path) ?? path

/** Opens the picture over the whole screen, with those that it stands among; fails when it can't be drawn. */
export async function previewImage(file: TemporaryFile, among = [file]) {
  const picture = new Image()
  picture.src = sourceOf(file)
  await picture.decode()
  const [{ showImagePreview }] = await Promise.all([
    import('vant/es/image-preview'),
    import('vant/es/image-preview/style'),
  ])
  showImagePreview({
    images: among.map(sourceOf),
    startPosition: among.indexOf(file),
    showIndex: among.length > 1,
    closeable: true,
    onClose: holdBackButton(),
  })
}
