import { FileViewer } from '@capacitor/file-viewer'
import { Directory, Encoding, Filesystem } from '@capacitor/filesystem'
import { isRefusal, longestRefusal, type TemporaryFile } from './download'
import { uuid } from './uuid'

/** The longest file name that Android can store, in bytes. A Chinese character takes three. */
const longestName = 255

const bytesOf = (text: string) => new TextEncoder().encode(text)

/** The beginning of a text that fits into so many bytes, without half a character at its end. */
const cutTo = (limit: number, text: string) =>
  new TextDecoder().decode(bytesOf(text).subarray(0, limit), { stream: true })

const withoutSigns = (text: string) => text.replace(/[\\/:*?"<>|%#\x00-\x1f]/g, '_')

/** The random digits keep files of the same name apart, and keep other apps and pages from guessing where a file is. */
function nameOnDisk(name: string, type: string): string {
  // A title such as "1.施工方案" has no extension, and what follows its dot may be long too.
  const end = cutTo(longestName, `_${uuid().slice(-12)}.${withoutSigns(type)}`)
  return cutTo(longestName - bytesOf(end).length, withoutSigns(name.slice(0, -type.length - 1))) + end
}

const madeHere = /_[\da-f]{12}\./
const day = 86_400_000

/** Each look at an attachment puts it into the cache once more. */
async function removeOldDownloads() {
  const directory = Directory.Cache
  const { files } = await Filesystem.readdir({ path: '', directory })
  for (const { name, mtime } of files)
    if (madeHere.test(name) && mtime < Date.now() - day) await Filesystem.deleteFile({ path: name, directory })
}

export async function download(url: string, name: string, type: string, heard: () => void) {
  removeOldDownloads().catch(() => {})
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
  return '相册'
}

export const saveToApp = async (file: TemporaryFile) => void (await copy(file, Directory.Data, 'files'))

/** Since Android 11 an app can make folders only below "Documents". */
export const saveToSharedFolder = (file: TemporaryFile) =>
  copy(file, Directory.ExternalStorage, 'Tarvex').then(
    () => '手机的“Tarvex”文件夹',
    () => copy(file, Directory.Documents, 'Tarvex').then(() => '手机的“Documents/Tarvex”文件夹'),
  )
