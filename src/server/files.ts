import { systemName } from '@/phone/app'
import type { TemporaryFile } from '@/phone/download'
import { files, previewImage } from '@/phone/files'
import { store } from '@/phone/store'
import { contains, settings } from '@/settings'
import { toast, whileLoading } from '@/ui/feedback'

/** A file row of the platform's file service. */
export interface FileRecord {
  id: string
  /** The id of the relation (the group of files) that it belongs to. */
  relationid?: string
  /** Includes the extension, which decides how the file is shown. */
  name: string
  /** The extension as the server stores it, without the dot. */
  fileSuffix?: string
  /** In bytes. */
  fileSize?: number
  url: string
}

const fileType = (name: string) => name.slice(name.lastIndexOf('.') + 1).toLowerCase()
const isImage = (name: string) => /jpeg|png|jpg/.test(fileType(name))

/**
 * A file's download address. An address inside the company's network is replaced with the bound server's, and
 * `deploymentHost` gets https because it answers nothing else.
 */
export function fileAddress({ url }: FileRecord): string {
  const written = `${url}/${store.get('token')}`
  const address = settings.internalFileService
    ? written.replace(settings.internalFileService, () => store.get('url'))
    : written
  return contains(address, settings.deploymentHost) ? address.replace(/^http:/, 'https:') : address
}

export const download = async (file: FileRecord) =>
  (await files()).download(fileAddress(file), file.name, fileType(file.name))

/** Shows a file of the server. */
export const showFiles = (file: FileRecord) =>
  whileLoading(
    '加载中...',
    async () => {
      const temporary = await download(file).catch(() => undefined)
      if (!temporary) return toast.fail('文件下载失败')
      const opening = isImage(file.name) ? previewImage(temporary) : (await files()).openDocument(temporary)
      await opening.catch(() => toast.fail('暂不支持此类型'))
    },
    { mask: false },
  )

/** Saves a file of the server on the phone: pictures in the album, documents where the user finds them. */
export const downloadFifle = (file: FileRecord) =>
  whileLoading(
    '下载中...',
    async () => {
      const temporary = await download(file).catch(() => undefined)
      if (!temporary) return toast.fail('下载失败')
      await (isImage(file.name) ? saveImage(temporary) : saveDocument(temporary)).catch(() => toast('保存失败'))
    },
    { mask: false },
  )

async function saveImage(file: TemporaryFile) {
  await (await files()).saveToAlbum(file)
  toast.success('下载成功')
}

async function saveDocument(file: TemporaryFile) {
  const { saveToApp, saveToSharedFolder, openDocument } = await files()
  await saveToApp(file)
  if (systemName() === 'android') {
    await saveToSharedFolder(file)
    return toast.success('保存成功', { duration: 1000 })
  }
  toast.success('下载成功')
  // A browser shows its own downloads, but on iOS the user can only find the file if it is opened.
  if (systemName() === 'ios') await openDocument(file).catch(() => toast.fail('暂不支持此类型'))
}
