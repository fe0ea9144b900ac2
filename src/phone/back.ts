import { computed, ref, watch } from 'vue'
import { onPhone } from './native'

/** The buttons that the back key presses in a popup. A question names its own with `back`; see ui/confirmed.ts. */
const closers = [
  '.van-dialog__footer > button:only-child',
  '.back-cancel .van-dialog__cancel',
  '.back-confirm .van-dialog__confirm',
  '.van-image-preview__close-icon',
].join()

/** Closes the topmost Vant popup as a tap would, and returns whether there was one. */
export function closePopup(): boolean {
  const overlay = [...document.querySelectorAll<HTMLElement>('.van-overlay:not(.van-fade-leave-active)')]
    .filter((each) => each.getClientRects().length)
    .sort((a, b) => Number(a.style.zIndex) - Number(b.style.zIndex))
    .at(-1)
  if (!overlay) return false
  const control = overlay.nextElementSibling?.querySelector<HTMLElement>(closers) ?? overlay
  control.click()
  return true
}

const held = ref(0)

/**
 * Makes the browser's back button close a popup even on the last screen, where it would otherwise leave the page.
 * Returns a function that ends this.
 */
export function holdBackButton(): () => void {
  held.value += 1
  return () => (held.value -= 1)
}

/**
 * Calls `goBack` on every press of the phone's back key, or of the browser's back button, but for a press that ends a
 * full screen, such as a camera's.
 */
export async function onBackKey(goBack: () => unknown, canGoBack: () => boolean) {
  const press = () => (document.fullscreenElement ? document.exitFullscreen().catch(goBack) : goBack())
  if (!onPhone()) return followBackButton(press, canGoBack)
  const { App } = await import('@capacitor/app')
  await App.addListener('backButton', press)
}

/**
 * Makes the browser's back button work like the phone's back key. While the client has something to go back to, it
 * keeps one extra entry on top of the history, which a press pops. Otherwise a press leaves the page as usual.
 */
function followBackButton(goBack: () => unknown, canGoBack: () => boolean) {
  const wanted = computed(() => canGoBack() || held.value > 0)
  const guarded = () => history.state?.guard === true
  let moving = false
  /**
   * True after a press, when our entry is the forward one. It is reused, because the browser's back button skips
   * entries that were pushed without a user gesture.
   */
  let ahead = false

  function settle() {
    if (moving || wanted.value === guarded()) return
    if (!wanted.value || ahead) {
      moving = true
      history.go(wanted.value ? 1 : -1)
    } else history.pushState({ guard: true }, '')
  }

  addEventListener('popstate', (event) => {
    // Vant's dialogs close on popstate, so our own history moves would close them unanswered.
    event.stopImmediatePropagation()
    const pressed = !moving && !guarded()
    moving = false
    ahead = pressed
    settle()
    if (pressed) void goBack()
  })
  watch(wanted, settle, { immediate: true })
}
