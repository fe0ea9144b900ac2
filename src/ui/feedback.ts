import { shallowRef } from 'vue'

export interface Notice {
  kind: 'text' | 'success' | 'fail' | 'loading'
  text: string
  mask: boolean
}

/** Toast and loading mask share one place: the newer one replaces the older. App.vue draws it. */
export const notice = shallowRef<Notice>()

let timer: ReturnType<typeof setTimeout> | undefined

function show(next: Notice, duration?: number) {
  clearTimeout(timer)
  notice.value = next
  if (duration) timer = setTimeout(() => (notice.value = undefined), duration)
}

const toaster =
  (kind: Notice['kind']) =>
  (text: string, { duration = 2000, mask = false } = {}) => {
    if (text) show({ kind, text, mask }, duration)
    else hideLoading()
  }

export const toast = Object.assign(toaster('text'), {
  success: toaster('success'),
  fail: toaster('fail'),
})

/** Shows the masked indicator and returns what ends it; a toast shown meanwhile stays. */
export function loading(text = '加载中...', { mask = true } = {}): () => void {
  const mine: Notice = { kind: 'loading', text, mask }
  show(mine)
  return () => {
    if (notice.value === mine) notice.value = undefined
  }
}

export function hideLoading() {
  if (notice.value?.kind === 'loading') notice.value = undefined
}

/** Runs a task under the masked indicator, which ends with it, however it ends. */
export async function whileLoading<T>(text: string, task: () => Promise<T>): Promise<T> {
  const done = loading(text)
  try {
    return await task()
  } finally {
    done()
  }
}
