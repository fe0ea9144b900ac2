import { computed, shallowReactive, watch } from 'vue'
import { canGoBack, nav } from '@/navigation/stack'

const sheets = shallowReactive<(() => void)[]>([])

/** For what lies over all screens: the next press of the back key closes it. Returns what takes the wish back. */
export function closeOnBack(close: () => void): () => void {
  sheets.push(close)
  return () => {
    const place = sheets.indexOf(close)
    if (place >= 0) sheets.splice(place, 1)
  }
}

export const goBack = () => (sheets.length ? sheets.at(-1)!() : nav.back())

/**
 * Makes the browser's back button a back key. While there is something to go back to, one entry of our own
 * lies on top of the history, and a press takes it away; otherwise the press is the browser's and leaves the page.
 */
export function followBackButton() {
  const wanted = computed(() => canGoBack() || sheets.length > 0)
  const guarded = () => history.state?.guard === true
  let moving = false
  /** Pressed back, our entry lies ahead. Entries added without a touch are skipped by the next press, so it is used again. */
  let ahead = false

  function settle() {
    if (moving || wanted.value === guarded()) return
    if (!wanted.value || ahead) {
      moving = true
      history.go(wanted.value ? 1 : -1)
    } else history.pushState({ guard: true }, '')
  }

  addEventListener('popstate', () => {
    const pressed = !moving && !guarded()
    moving = false
    ahead = pressed
    settle()
    if (pressed) void goBack()
  })
  watch(wanted, settle, { immediate: true })
}
