import { FileViewer } from '@capacitor/file-viewer'
import { Directory, Encoding, Filesystem } from '@capacitor/filesystem'
import { isRefusal, longestRefusal, type TemporaryFile } from './download'
import { uuid } from './uuid'

/** The random digits keep files of the same name apart, and keep other apps and pages from guessing where a file is. */
const nameOnDisk = (name: string, type: string) =>
  `${name.slice(0, -type.length - 1).replace(/[\\/:*?"<>|%#\x00-\x1f]/g, '_')}_${uuid().slice(-12)}.${type}`

export async function download(url: string, name: string, type: string, heard: () => void) {
  const kept = nameOnDisk(name, type)
  const place = { path: kept, directory: Directory.Cache }
  const path = await fetchInto(place, url, heard)
  if (!path) return
  if ((await Filesystem.stat(place)).size < longestRefusal) {
    const { data } = await Filesystem.readFile({ ...place, encoding: Encoding.UTF8 })
    if (isRefusal(data as string)) return
  }
  return { name: kept, type, path }
}

/** Gives the path on the phone, or undefined if the server refuses the file. */
async function fetchInto(place: { path: string; directory: Directory }, url: string, heard: () => void) {
  const listener = await Filesystem.addListener('progress', heard)
  try {
    return (await Filesystem.downloadFile({ url, ...place, progress: true })).path
  } catch (error) {
    // The plugin gives no HTTP status, but after a refusal its message ends with the address.
    if (!/https?:/.test(String(error))) throw error
  } finally {
    void listener.remove()
  }
}

export const openDocument = ({ path }: TemporaryFile) => FileViewer.openDocumentFromLocalPath({ path })

async function copy({ name }: TemporaryFile, directory: Directory, folder: string) {
  const path = `${folder}/${name}`
  await Filesystem.mkdir({ path: folder, directory, recursive: true }).catch(() => {})
  try {
    await Filesystem.copy({ from: name, directory: Directory.Cache, to: path, toDirectory: directory })
  } catch (error) {
    await Filesystem.deleteFile({ path, directory }).catch(() => {})
    throw error
  }
  return path
}

export async function saveToAlbum(file: TemporaryFile) {
  const directory = Directory.ExternalStorage
  const path = await copy(file, directory, 'Pictures/Tarvex')
  // The album lists a file only after a write, not after a copy, so an empty text is appended.
  await Filesystem.appendFile({ path, directory, data: '' })
}

export const saveToApp = async (file: TemporaryFile) => void (await copy(file, Directory.Data, 'files'))

/** Since Android 11 an app can make folders only below "Documents". */
export async function saveToSharedFolder(file: TemporaryFile) {
  await copy(file, Directory.ExternalStorage, 'Tarvex').catch(() => copy(file, Directory.Documents, 'Tarvex'))
}
