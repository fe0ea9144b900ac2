import { top } from '@/navigation/stack'
import { systemName } from '@/phone/app'
import type { TemporaryFile } from '@/phone/download'
import { files, previewImage } from '@/phone/files'
import { inTime } from '@/phone/inTime'
import { store } from '@/phone/store'
import { openTab } from '@/phone/tab'
import { contains, settings } from '@/settings'
import { toast, whileLoading } from '@/ui/feedback'
import { Refusal } from './errors'
import { logInAgain, sessionNow } from './renewal'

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

/** A signal that is aborted when the screen closes; by default the one in front. */
export function endOf(screen = top.value): AbortSignal {
  const end = new AbortController()
  screen?.on('close', () => end.abort())
  return end.signal
}

/** A large file takes long on a slow network. So its download ends only when nothing has come for this many ms. */
const longestSilence = 60_000

/** Downloads a file. The wait for it ends at the latest when `ended` is aborted. */
export async function download(file: FileRecord, ended?: AbortSignal): Promise<TemporaryFile> {
  const phone = await files()
  const attempt = () =>
    inTime(
      longestSilence,
      (signal, heard) => phone.download(fileAddress(file), file.name, fileType(file.name), heard, signal),
      ended,
    )
  const session = sessionNow()
  // The file service refuses an expired token as it refuses a missing file. So whether the session is renewed or not,
  // the user stays on this screen.
  const found = (await attempt()) ?? ((await logInAgain(session)) ? await attempt() : undefined)
  if (!found) throw new Refusal('文件下载失败')
  return found
}

/** Shows a file of the server. */
export const showFiles = (file: FileRecord) => showNamed(file.name, async () => file)

/** Shows a file that `find` still has to look up. Nothing is opened once the screen has closed. */
export function showNamed(name: string, find: () => Promise<FileRecord | undefined>) {
  const ended = endOf()
  const tab = isImage(name) ? undefined : openTab(fileType(name), ended)
  const left = tab?.closed ?? ended
  const show = async () => {
    const file = await find()
    if (left.aborted) return
    if (!file) return toast.fail('没有找到该文件')
    const temporary = await download(file, left).catch(() => undefined)
    if (left.aborted) return
    if (!temporary) return toast.fail('文件下载失败')
    const opening = isImage(name)
      ? previewImage(temporary, [temporary], ended)
      : (await files()).openDocument(temporary, tab)
    await opening.catch(() => left.aborted || toast.fail('暂不支持此类型'))
  }
  return whileLoading('加载中...', show, { mask: false }).finally(() => tab?.end())
}

/**
 * Saves a file of the server on the phone: pictures in the album, documents where the user finds them. It goes on when
 * the screen is left, and its messages then name the file.
 */
export function downloadFifle(file: FileRecord) {
  const left = endOf()
  const about = (text: string) => (left.aborted ? `${file.name}\n${text}` : text)
  const goesOn = () => toast('下载仍在继续，完成后会提示')
  const save = async () => {
    const temporary = await download(file).catch(() => undefined)
    if (!temporary) return toast.fail(about('下载失败'))
    await keep(temporary, isImage(file.name), about).catch(() => toast(about('保存失败')))
  }
  left.addEventListener('abort', goesOn)
  return whileLoading('下载中...', save, { mask: false }).finally(() => left.removeEventListener('abort', goesOn))
}

async function keep(file: TemporaryFile, picture: boolean, about: (text: string) => string) {
  const { saveToAlbum, saveToApp, saveToSharedFolder, openDocument } = await files()
  const saved = (text: string, place: string | void) =>
    toast.success(about(place ? `${text}，在${place}` : text), { duration: place ? 4000 : undefined })
  if (picture) return saved('下载成功', await saveToAlbum(file))
  await saveToApp(file)
  if (systemName() === 'android') return saved('保存成功', await saveToSharedFolder(file))
  toast.success(about('下载成功'))
  // A browser shows its own downloads, but on iOS the user can only find the file if it is opened.
  if (systemName() === 'ios') await openDocument(file).catch(() => toast.fail('暂不支持此类型'))
}
