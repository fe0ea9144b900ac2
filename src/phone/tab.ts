import { onPhone } from './native'
import { inSafari } from './safari'

/**
 * What a browser shows in a tab. A blob opens with the client's own origin, so types that can carry a script (html, svg,
 * xml) are missing.
 */
export const shown: Record<string, string> = {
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

const waiting = `<meta name="viewport" content="width=device-width">
  <p style="margin-top: 40vh; font: 17px sans-serif; text-align: center">加载中...</p>`

/** A tab that waits for its document. */
export interface Tab {
  /** Aborted when the user closes the tab, or when the wait for the document is over. */
  closed: AbortSignal
  show(path: string): void
  /** Closes the tab if it shows nothing yet. */
  end(): void
}

/**
 * Opens the tab of a document that is still to come. Safari allows this only within the press; in any other browser,
 * where the tab opens with its document, this gives undefined.
 */
export function openTab(type: string, ended: AbortSignal): Tab | undefined {
  const tab = !onPhone() && inSafari() && shown[type] ? window.open('', '_blank') : null
  if (!tab) return
  tab.document.body.innerHTML = waiting
  const closed = new AbortController()
  const close = () => closed.abort()
  const watch = setInterval(() => tab.closed && close(), 500)
  ended.addEventListener('abort', close)
  let empty = true
  return {
    closed: closed.signal,
    show(path) {
      empty = false
      tab.location.replace(path)
    },
    end() {
      clearInterval(watch)
      ended.removeEventListener('abort', close)
      if (empty) tab.close()
    },
  }
}
