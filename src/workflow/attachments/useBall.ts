import { computed, onScopeDispose, reactive, ref, type Ref } from 'vue'

/** The part of the screen between its title and its action bar, in pixels. */
export interface Room {
  width: number
  top: number
  bottom: number
}

/** Stays the edge when the phone is turned. */
const rightEdge = Infinity

/** Where the floating ball is: an anchor, and how far the ball is shifted from it, in per cent of its width. */
export function useBall(room: Ref<Room>, diameter: number) {
  const anchor = reactive({ left: Math.min(350, room.value.width - diameter / 2), top: 520 })
  const shift = ref(-50)
  const sliding = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined

  function move(to: number) {
    sliding.value = false
    shift.value = to
  }

  /** Left alone, the ball slides half out of the way. */
  function rest() {
    clearTimeout(timer)
    timer = setTimeout(() => {
      sliding.value = true
      shift.value = -70
    }, 1200)
  }

  onScopeDispose(() => clearTimeout(timer))

  return {
    sliding,
    shift,
    /** Whatever the anchor says, the ball stays in its room. */
    place: computed(() => ({
      left: Math.min(anchor.left, room.value.width - (shift.value === -50 ? diameter / 2 : 0)),
      top: Math.max(room.value.top, Math.min(anchor.top, room.value.bottom - diameter)),
    })),

    drag(x: number, y: number) {
      clearTimeout(timer)
      move(-50)
      Object.assign(anchor, { left: x, top: y - diameter / 2 })
    },

    /** Docks at the nearer edge. */
    release(x: number, y: number) {
      const right = 2 * x + diameter >= room.value.width
      Object.assign(anchor, { left: right ? rightEdge : 0, top: y - diameter / 2 })
      move(right ? -100 : 0)
      rest()
    },

    /** Who scrolls is reading: a ball that nobody has placed gets off the text. */
    giveWay() {
      if (timer) return
      anchor.left = rightEdge
      move(-100)
      rest()
    },

    tap() {
      move(2 * anchor.left >= room.value.width ? -100 : 0)
      rest()
    },
  }
}
