import { FileTransfer, type FileTransferError, type UploadFileOptions } from '@capacitor/file-transfer'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { inTime } from './inTime'
import { longestSilence, Unsendable, type Transfer, type UploadAnswer } from './transfer'
import { uuid } from './uuid'

const folder = 'uploads'
const placeOf = (name: string) => ({ path: `${folder}/${name}`, directory: Directory.Cache })

/** The names of the files that are being written or sent. */
const underWay = new Set<string>()

/**
 * Has the system send a form from the phone's disk. A large file then never stands whole in the app's memory, and the
 * server gets the same body as from the web view.
 */
export function uploadFromDisk(url: string, form: FormData, transfer: Transfer): Promise<UploadAnswer> {
  const name = uuid()
  const end = () => {
    underWay.delete(name)
    void removeLeftovers()
  }
  const work = async (heard: () => void) => {
    // The app may have ended during an earlier upload.
    await removeLeftovers()
    const encoded = new Response(form)
    const headers = { ...transfer.headers, 'Content-Type': encoded.headers.get('Content-Type')! }
    const body = await encoded.blob()
    await askPermission()
    const path = await write(name, body, heard)
    const listener = await listen(name, body.size, transfer.progress, heard)
    try {
      assertWanted(name)
      return await send({ url, path, headers })
    } finally {
      void listener.remove()
    }
  }
  return inTime(
    longestSilence,
    (givenUp, heard) => {
      underWay.add(name)
      // A part may still be on its way to the disk then, so `end` is called again after it.
      givenUp.addEventListener('abort', end)
      return work(heard).finally(end)
    },
    transfer.signal,
  )
}

function assertWanted(name: string) {
  if (!underWay.has(name)) throw new Error('the upload was given up')
}

let asking: Promise<void> | undefined

/**
 * Up to Android 10 the plugin wants this permission, even for the app's own files. The system shows one question at a
 * time and declines any other at once, so uploads that run side by side wait for the same answer.
 */
const askPermission = () =>
  (asking ??= Filesystem.requestPermissions()
    .then(({ publicStorage }) => {
      if (publicStorage !== 'granted') throw new Unsendable('请在手机的设置中允许本应用访问存储空间')
    })
    .finally(() => (asking = undefined)))

async function removeLeftovers() {
  const { files } = await Filesystem.readdir({ path: folder, directory: Directory.Cache }).catch(() => ({ files: [] }))
  for (const { name } of files.filter((file) => !underWay.has(file.name))) {
    // The system can't be told to stop an upload. But it reads the file while sending it, and can't complete an empty one.
    await Filesystem.writeFile({ ...placeOf(name), data: '' }).catch(() => {})
    await Filesystem.deleteFile(placeOf(name)).catch(() => {})
  }
}

/** On its way to the disk, a part stands in the app's memory several times. */
const partSize = 3 * 1024 * 1024

/** Gives the file's path. */
async function write(name: string, body: Blob, heard: () => void) {
  const full = () => {
    throw new Unsendable('手机存储空间不足，请清理后重试')
  }
  const { uri } = await Filesystem.writeFile({ ...placeOf(name), data: '', recursive: true }).catch(full)
  for (let start = 0; start < body.size; start += partSize) {
    const data = await asBase64(body.slice(start, start + partSize))
    assertWanted(name)
    await Filesystem.appendFile({ ...placeOf(name), data }).catch(full)
    heard()
  }
  return uri
}

const asBase64 = (part: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve((reader.result as string).split(',')[1]!)
    reader.onerror = () => reject(new Unsendable('无法读取文件，请重新选择'))
    reader.readAsDataURL(part)
  })

const listen = (name: string, size: number, progress: Transfer['progress'], heard: () => void) =>
  FileTransfer.addListener('progress', ({ bytes, contentLength }) => {
    heard()
    // An event doesn't tell its upload, but hardly two that run at once have the same length.
    if (underWay.has(name) && (underWay.size === 1 || contentLength === size)) progress(bytes / contentLength)
  })

async function send(options: UploadFileOptions): Promise<UploadAnswer> {
  try {
    const { responseCode, response } = await FileTransfer.uploadFile({
      ...options,
      progress: true,
      readTimeout: longestSilence,
    })
    return answerOf(responseCode, response)
  } catch (error) {
    const { data } = error as { data?: FileTransferError }
    if (!data?.httpStatus) throw error
    return answerOf(data.httpStatus, data.body)
  }
}

function answerOf(status: string | number, text = ''): UploadAnswer {
  try {
    return { status: Number(status), data: JSON.parse(text) }
  } catch {
    return { status: Number(status), data: null }
  }
}
