import { isRefusal, longestRefusal, type TemporaryFile } from './download'

// A blob opens with the client's own origin, so types that can carry a script (html, svg, xml) are never shown.
const shown: Record<string, string> = {
  pdf: 'application/pdf',
  txt: 'text/plain;charset=utf-8',
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  gif: 'image/gif',
  webp: 'image/webp',
  bmp: 'image/bmp',
  mp4: 'video/mp4',
  webm: 'video/webm',
  mp3: 'audio/mpeg',
  wav: 'audio/wav',
}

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

export async function openDocument(file: TemporaryFile) {
  if (!shown[file.type]) throw new Error(`no viewer for ${file.type}`)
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
