import { holdBackButton } from './back'
import { bridge, onPhone } from './native'

/** A downloaded file: in the phone's cache, or in a browser's memory. */
export interface TemporaryFile {
  name: string
  /** Lower-case ending of the name. */
  type: string
  /** Path on the phone, address of the blob in a browser. */
  path: string
}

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

/** No refusal is longer, so that only small files are looked into. */
export const longestRefusal = 4000

/** The file service may answer a refusal as a record, with the status of a success. */
export function isRefusal(text: string): boolean {
  try {
    return JSON.parse(text)?.success === false
  } catch {
    return false
  }
}

/** Opens the picture over the whole screen; fails when it can't be drawn. */
export async function previewImage(file: TemporaryFile) {
  const source = bridge()?.convertFileSrc(file.path) ?? file.path
  const picture = new Image()
  picture.src = source
  await picture.decode()
  const [{ showImagePreview }] = await Promise.all([import('vant/es/image-preview'), import('vant/es/image-preview/style')])
  showImagePreview({ images: [source], showIndex: false, closeable: true, onClose: holdBackButton() })
}
