import { computed, onScopeDispose, reactive, ref, type Ref } from 'vue'

/** The part of the screen between its title and its action bar, in pixels. */
export interface Room {
  width: number
  top: number
  bottom: number
}

/** Infinity instead of the current width, so that the ball stays at the edge when the phone is rotated. */
const rightEdge = Infinity

/** The shift at rest. At the right edge the ball then covers no text, since the details leave it a gutter. */
const docked = -70

/** Where the floating ball is: an anchor, and how far the ball is shifted from it, in per cent of its width. */
export function useBall(room: Ref<Room>, diameter: Ref<number>) {
  const anchor = reactive({ left: rightEdge, top: 520 })
  const shift = ref(docked)
  const sliding = ref(true)
  let timer: ReturnType<typeof setTimeout> | undefined

  function move(to: number) {
    sliding.value = false
    shift.value = to
  }

  /** After a pause, the ball slides partly off the screen. */
  function rest() {
    clearTimeout(timer)
    timer = setTimeout(() => {
      sliding.value = true
      shift.value = docked
    }, 1200)
  }

  /** The anchor, kept inside the room, and low enough not to cover a tab strip and one line at the top. */
  const place = computed(() => {
    const { width, top, bottom } = room.value
    return {
      left: Math.min(anchor.left, width - (shift.value === -50 ? diameter.value / 2 : 0)),
      top: Math.min(Math.max(anchor.top, top + 1.5 * diameter.value), bottom - diameter.value),
    }
  })

  onScopeDispose(() => clearTimeout(timer))

  return {
    sliding,
    shift,
    place,
    /** The empty space to leave below the details, so that their last line can be scrolled to above the ball. */
    clearance: computed(() => room.value.bottom - place.value.top),

    drag(x: number, y: number) {
      clearTimeout(timer)
      move(-50)
      Object.assign(anchor, { left: x, top: y - diameter.value / 2 })
    },

    /** Docks at the nearer edge. */
    release(x: number, y: number) {
      const right = 2 * x + diameter.value >= room.value.width
      Object.assign(anchor, { left: right ? rightEdge : 0, top: y - diameter.value / 2 })
      move(right ? -100 : 0)
      rest()
    },

    tap() {
      move(2 * anchor.left >= room.value.width ? -100 : 0)
      rest()
    },
  }
}
