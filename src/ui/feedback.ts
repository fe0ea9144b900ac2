import { computed, shallowRef } from 'vue'
import { top } from '@/navigation/stack'

interface Notice {
  kind: 'text' | 'success' | 'fail' | 'loading'
  text: string
  /** Blocks all taps while the notice is shown. */
  mask: boolean
}

const said = shallowRef<Notice>()
const waiting = shallowRef<Notice[]>([])

/** The notice that App.vue draws. A toast hides the loading indicator, which returns afterwards if it is still due. */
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

/**
 * Shows the loading indicator, by default with a mask that blocks taps. Returns a function that hides it again. It also
 * vanishes with the screen that was in front when it appeared.
 */
export function loading(text = '加载中...', { mask = true } = {}): () => void {
  const mine: Notice = { kind: 'loading', text, mask }
  said.value = undefined
  waiting.value = [...waiting.value, mine]
  const done = () => {
    waiting.value = waiting.value.filter((each) => each !== mine)
    unlisten?.()
  }
  const unlisten = top.value?.on('close', done)
  return done
}

/** Shows the loading indicator until the task has succeeded or failed. */
export async function whileLoading<T>(text: string, task: () => Promise<T>, options?: { mask: boolean }): Promise<T> {
  const done = loading(text, options)
  try {
    return await task()
  } finally {
    done()
  }
}

/** Ignores calls while the task is running. The loading mask blocks taps, but not the Enter key. */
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
