import { Dialog, type DialogOptions } from 'vant'
import 'vant/es/dialog/style'
import { createApp, h, shallowRef, watch } from 'vue'
import type { Screen } from '@/navigation'

type Text = Pick<DialogOptions, 'title' | 'message' | 'messageAlign'>

interface Question extends Text, Pick<DialogOptions, 'confirmButtonText' | 'cancelButtonText'> {
  /** The answer that the back key gives; 'cancel' by default. */
  back?: 'cancel' | 'confirm'
}

/** Shows a dialog. Once it has closed, gives true or false for its buttons, and undefined if it closed otherwise. */
function show(dialog: DialogOptions, asker?: Screen): Promise<boolean | undefined> {
  return new Promise((resolve) => {
    if (asker?.closed) return resolve(undefined)
    const open = shallowRef(true)
    let answer: boolean | undefined
    const close = () => (open.value = false)
    const place = document.body.appendChild(document.createElement('div'))
    const app = createApp(() =>
      h(Dialog, {
        ...(dialog as object),
        show: open.value,
        transitionAppear: true,
        onConfirm: () => (answer = true),
        onCancel: () => (answer = false),
        'onUpdate:show': close,
        onClosed() {
          app.unmount()
          place.remove()
        },
      }),
    )
    watch(open, () => resolve(answer), { flush: 'sync' })
    asker?.on('close', close)
    app.mount(place)
    // Otherwise the field behind it would keep the focus, and the phone its keyboard.
    place.querySelector<HTMLElement>('.van-dialog')?.focus()
  })
}

let last: Promise<unknown> = Promise.resolve()

/** Dialogs wait for each other, so that only one is on the screen. */
function inTurn(dialog: DialogOptions, asker?: Screen): Promise<boolean | undefined> {
  const answer = last.then(() => show(dialog, asker))
  last = answer.catch(() => {})
  return answer
}

/**
 * Asks a question, and gives true only if the user confirms: closing it in any other way counts as declining. Name the
 * `asker` if the question means nothing without that screen, and it closes with it. Work that goes on in the background
 * has none.
 */
export async function confirmed({ back = 'cancel', ...question }: Question, asker?: Screen): Promise<boolean> {
  // The kit takes Escape for the cancel button, which must not lose what the back key would keep.
  const way = { showCancelButton: true, className: `back-${back}`, keyboardEnabled: back === 'cancel' }
  return !!(await inTurn({ ...way, ...question }, asker))
}

/**
 * Asks a question whose answers both give something up, so it can be put off: with the back key, or by a tap beside it,
 * it closes and gives undefined.
 */
export const answered = (question: Omit<Question, 'back'>, asker?: Screen) =>
  inTurn({ showCancelButton: true, closeOnClickOverlay: true, keyboardEnabled: false, ...question }, asker)

/** Asks before unsaved input is left, and gives true if the user stays. */
export const stays = (asker: Screen, message: string, stay = '继续填写') =>
  confirmed({ message, confirmButtonText: stay, cancelButtonText: '离开', back: 'confirm' }, asker)

/** Shows a text with one button, and waits until it is closed. */
export async function tell(text: Text, asker?: Screen): Promise<void> {
  await inTurn({ closeOnClickOverlay: true, ...text }, asker)
}
