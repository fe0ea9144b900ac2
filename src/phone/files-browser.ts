import { isRefusal, longestRefusal, type TemporaryFile } from './download'
import { shown, type Tab } from './tab'

export async function download(url: string, name: string, type: string, heard: () => void, signal: AbortSignal) {
  const answer = await fetch(url, { signal })
  if (!answer.ok) return
  const listening = new TransformStream({
    transform(part, passed) {
      heard()
      passed.enqueue(part)
    },
  })
  const content = await new Response(answer.body?.pipeThrough(listening)).blob()
  if (content.size < longestRefusal && isRefusal(await content.text())) return
  const path = URL.createObjectURL(new Blob([content], { type: shown[type] ?? 'application/octet-stream' }))
  setTimeout(() => URL.revokeObjectURL(path), 600_000)
  return { name, type, path }
}

/** Safari takes a text for Western letters, unless it begins with this mark. */
async function markedText(path: string) {
  const text = await (await fetch(path)).blob()
  return URL.createObjectURL(new Blob(['\ufeff', text], { type: shown.txt }))
}

export async function openDocument(file: TemporaryFile, tab?: Tab) {
  if (!shown[file.type]) throw new Error(`no viewer for ${file.type}`)
  if (tab) return tab.show(file.type === 'txt' ? await markedText(file.path) : file.path)
  // After a long download the browser's popup blocker stops the new tab. The file is then saved instead.
  if (!window.open(file.path, '_blank')) await saveToApp(file)
}

export async function saveToApp({ name, path }: TemporaryFile) {
  const link = document.createElement('a')
  link.href = path
  link.download = name
  link.click()
}

export const saveToAlbum = saveToApp
export const saveToSharedFolder = saveToApp
