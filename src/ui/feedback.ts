import { computed, shallowRef } from 'vue'

interface Notice {
  kind: 'text' | 'success' | 'fail' | 'loading'
  text: string
  /** Nothing can be pressed meanwhile. */
  mask: boolean
}

const said = shallowRef<Notice>()
const waiting = shallowRef<Notice[]>([])

/** Toast and loading indicator share one place; what is still awaited comes back after a toast. App.vue draws it. */
export const notice = computed(() => said.value ?? waiting.value.at(-1))
export const masked = computed(() => !!said.value?.mask || waiting.value.some(({ mask }) => mask))

let timer: ReturnType<typeof setTimeout> | undefined

const toaster =
  (kind: Notice['kind']) =>
  (text: string, { duration = 2000, mask = false } = {}) => {
    clearTimeout(timer)
    said.value = text ? { kind, text, mask } : undefined
    timer = setTimeout(() => (said.value = undefined), duration)
  }

export const toast = Object.assign(toaster('text'), {
  success: toaster('success'),
  fail: toaster('fail'),
})

/** Shows the masked indicator and returns what ends it; a toast shown meanwhile stays. */
export function loading(text = '加载中...', { mask = true } = {}): () => void {
  const mine: Notice = { kind: 'loading', text, mask }
  said.value = undefined
  waiting.value = [...waiting.value, mine]
  return () => {
    waiting.value = waiting.value.filter((each) => each !== mine)
  }
}

/** Runs a task under the masked indicator, which ends with it, however it ends. */
export async function whileLoading<T>(text: string, task: () => Promise<T>, options?: { mask: boolean }): Promise<T> {
  const done = loading(text, options)
  try {
    return await task()
  } finally {
    done()
  }
}

/** Keeps a task from running twice at once: the mask stops fingers, not the Enter key. */
export function single(task: () => Promise<unknown>): () => Promise<void> {
  let running = false
  return async () => {
    if (running) return
    running = true
    try {
      await task()
    } finally {
      running = false
    }
  }
}
