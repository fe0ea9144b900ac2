import { Dialog, type DialogOptions } from 'vant'
import 'vant/es/dialog/style'
import { createApp, h, shallowRef, watch } from 'vue'
import type { Screen } from '@/navigation'

type Text = Pick<DialogOptions, 'title' | 'message' | 'messageAlign'>

interface Question extends Text, Pick<DialogOptions, 'confirmButtonText' | 'cancelButtonText'> {
  /**
   * The answer that the back key gives; 'cancel' by default. With 'nothing' the question stays, because either answer
   * gives something up.
   */
  back?: 'cancel' | 'confirm' | 'nothing'
}

/** Shows a dialog and tells, once it has closed in any way, whether that was by its confirm button. */
function show(dialog: DialogOptions, asker?: Screen): Promise<boolean> {
  return new Promise((resolve) => {
    if (asker?.closed) return resolve(false)
    const open = shallowRef(true)
    let agreed = false
    const close = () => (open.value = false)
    const place = document.body.appendChild(document.createElement('div'))
    const app = createApp(() =>
      h(Dialog, {
        ...(dialog as object),
        show: open.value,
        transitionAppear: true,
        onConfirm: () => (agreed = true),
        'onUpdate:show': close,
        onClosed() {
          app.unmount()
          place.remove()
        },
      }),
    )
    watch(open, () => resolve(agreed), { flush: 'sync' })
    asker?.on('close', close)
    app.mount(place)
    // Otherwise the field behind it would keep the focus, and the phone its keyboard.
    place.querySelector<HTMLElement>('.van-dialog')?.focus()
  })
}

let last: Promise<unknown> = Promise.resolve()

/** Dialogs wait for each other, so that only one is on the screen. */
function inTurn(dialog: DialogOptions, asker?: Screen): Promise<boolean> {
  const answer = last.then(() => show(dialog, asker))
  last = answer.catch(() => {})
  return answer
}

/**
 * Asks a question, and gives true only if the user confirms: closing it in any other way counts as declining. Name the
 * `asker` if the question means nothing without that screen, and it closes with it. Work that goes on in the background
 * has none.
 */
export const confirmed = ({ back = 'cancel', ...question }: Question, asker?: Screen) =>
  inTurn(
    // The kit takes Escape for the cancel button, which must not lose what the back key would keep.
    { showCancelButton: true, className: `back-${back}`, keyboardEnabled: back === 'cancel', ...question },
    asker,
  )

/** Asks before unsaved input is left, and gives true if the user stays. */
export const stays = (asker: Screen, message: string, stay = '继续填写') =>
  confirmed({ message, confirmButtonText: stay, cancelButtonText: '离开', back: 'confirm' }, asker)

/** Shows a text with one button, and waits until it is closed. */
export async function tell(text: Text, asker?: Screen): Promise<void> {
  await inTurn({ closeOnClickOverlay: true, ...text }, asker)
}
