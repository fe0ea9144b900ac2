import { files, previewImage, type TemporaryFile } from '@/phone/files'
import { systemName } from '@/phone/app'
import { store } from '@/phone/store'
import { settings } from '@/settings'
import { loading, toast } from '@/ui/feedback'

/** A file row of the platform's file service. */
export interface FileRecord {
  id: string
  /** The attachment slot that it belongs to. */
  relationid?: string
  /** With its ending, which decides how it is shown. */
  name: string
  /** The ending as the server stores it, without the point. */
  fileSuffix?: string
  /** In bytes. */
  fileSize?: number
  url: string
}

export const fileType = (name: string) => name.slice(name.lastIndexOf('.') + 1).toLowerCase()
export const isImage = (name: string) => /jpeg|png|jpg/.test(fileType(name))

/** The file service may write its own address inside the company's network into the rows. */
export function fileAddress({ url }: FileRecord): string {
  const address = `${url}/${store.get('token')}`
  return settings.internalFileService ? address.replace(settings.internalFileService, () => store.get('url')) : address
}

const download = async (file: FileRecord) => (await files()).download(fileAddress(file), file.name, fileType(file.name))

/** Shows a file of the server on the phone. */
export async function showFiles(file: FileRecord) {
  const done = loading('加载中...', { mask: false })
  let temporary: TemporaryFile
  try {
    temporary = await download(file)
  } catch {
    return toast.fail('文件下载失败')
  }
  try {
    await (isImage(file.name) ? previewImage(temporary) : (await files()).openDocument(temporary))
    done()
  } catch {
    toast.fail('暂不支持此类型')
  }
}

/** Saves a file of the server on the phone. */
export async function downloadFifle(file: FileRecord) {
  loading('下载中...', { mask: false })
  let temporary: TemporaryFile
  try {
    temporary = await download(file)
  } catch {
    return toast.fail('下载失败')
  }
  const { saveToAlbum, saveToApp, saveToSharedFolder, openDocument } = await files()
  try {
    if (isImage(file.name)) await saveToAlbum(temporary)
    else await saveToApp(temporary)
    if (!isImage(file.name) && systemName() === 'android') await saveToSharedFolder(temporary)
  } catch {
    return toast('保存失败')
  }
  toast.success('下载成功')
  if (!isImage(file.name) && systemName() === 'ios') await openDocument(temporary).catch(() => toast.fail('暂不支持此类型'))
}
