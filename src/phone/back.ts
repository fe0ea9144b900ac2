import { computed, ref, watch } from 'vue'
import { onPhone } from './native'

/** Closes the kit's topmost popup as a tap would. A question with two answers stays: neither is the harmless one for sure. */
export function closePopup(): boolean {
  const overlay = [...document.querySelectorAll<HTMLElement>('.van-overlay:not(.van-fade-leave-active)')]
    .filter((each) => each.getClientRects().length)
    .sort((a, b) => Number(a.style.zIndex) - Number(b.style.zIndex))
    .at(-1)
  if (!overlay) return false
  const closer = '.van-dialog__footer > button:only-child, .van-image-preview__close-icon'
  const control = overlay.nextElementSibling?.querySelector<HTMLElement>(closer) ?? overlay
  control.click()
  return true
}

const held = ref(0)

/** Keeps the browser's back button for a popup that may lie over a bottom screen; returns what lets it go. */
export function holdBackButton(): () => void {
  held.value += 1
  return () => (held.value -= 1)
}

/** Calls `goBack` on every press of the phone's back key, or of the browser's back button. */
export async function onBackKey(goBack: () => unknown, canGoBack: () => boolean) {
  if (!onPhone()) return followBackButton(goBack, canGoBack)
  const { App } = await import('@capacitor/app')
  await App.addListener('backButton', goBack)
}

/**
 * Makes the browser's back button a back key. While there is something to go back to, one entry of our own
 * lies on top of the history, and a press takes it away; otherwise the press is the browser's and leaves the page.
 */
function followBackButton(goBack: () => unknown, canGoBack: () => boolean) {
  const wanted = computed(() => canGoBack() || held.value > 0)
  const guarded = () => history.state?.guard === true
  let moving = false
  /** After a press our entry lies ahead. One added without a touch is skipped by the next press, so the old one serves again. */
  let ahead = false

  function settle() {
    if (moving || wanted.value === guarded()) return
    if (!wanted.value || ahead) {
      moving = true
      history.go(wanted.value ? 1 : -1)
    } else history.pushState({ guard: true }, '')
  }

  addEventListener('popstate', (event) => {
    // The kit's dialogs would take our own moves for a press and close unanswered.
    event.stopImmediatePropagation()
    const pressed = !moving && !guarded()
    moving = false
    ahead = pressed
    settle()
    if (pressed) void goBack()
  })
  watch(wanted, settle, { immediate: true })
}
