// The second half of a double tap was aimed at what the first half saw. For half a second after a tap, a tap on the
// same spot therefore does nothing to a control or a row that wasn't there at the first: the "提交" behind a dialog
// that has just closed, or the "删除" of the line that has moved up. No button needs a guard of its own for this.
//
// A list that is loaded again moves its records too, whenever the answer comes. So for half a second after a row has
// taken another record, any tap on it was aimed at the one before.
//
// A screen or a sheet may also come long after the tap that opened it, as when its script has to load. Then the half
// second begins anew.

import { watch } from 'vue'
import { top } from '@/navigation/stack'

/** A tap that begins within so many milliseconds after another may be its second half. */
export const doubleTapTime = 500
/** A tap that follows an ignored one this quickly was made before anybody could see what had happened. */
const burstTime = 250

/** Taps within this many pixels are on the same spot. No target is smaller, so nine probes find all that are there. */
const reach = 30
/** A finger that moves further than this has dragged something. */
const tremor = 15

const rows = 'article, li, tr, .van-dialog'
const controls = `${rows}, button, a, label, [contenteditable], [role]:not(.van-popup), .van-haptics-feedback`
const toggles = '[aria-expanded], [aria-expanded] > button, [aria-pressed], [aria-checked]'
/** A sheet that slides away has done its work, although it can still be touched. */
const leaving = '[class*="-leave-active"]'

interface Point {
  clientX: number
  clientY: number
}

/** How a control looked at a tap. */
interface Look {
  box: DOMRect
  words: string | null
  /** The id of its row's record. A list that is loaded again may put a record that reads alike in the same place. */
  id?: string | null
  /** How many rows of its kind there were. Of two rows that read alike, only this shows that one has gone. */
  rowCount: number
}

interface Tap {
  spot: Point
  time: number
  /** The time until which a further tap may be its second half. */
  until: number
  /** When a further tap was last ignored. Whoever taps again half a second after that gets through, whatever has come. */
  ignored?: number
  tapped: Element
  around: Map<Element, Look>
}

const distance = (one: Point, other: Point) =>
  Math.max(Math.abs(one.clientX - other.clientX), Math.abs(one.clientY - other.clientY))

const controlOf = (target: EventTarget | null) => (target as Element).closest(controls) ?? (target as Element)

/** Lists reuse their elements for other records, so a control is known by the words of its whole row. */
function lookOf(control: Element): Look {
  const row = control.closest(rows)
  const isGround = control.childElementCount && !control.matches(controls)
  return {
    box: control.getBoundingClientRect(),
    words: isGround ? null : (row ?? control).textContent,
    id: row?.getAttribute('data-id'),
    rowCount: row ? document.getElementsByTagName(row.tagName).length : 0,
  }
}

function note(event: PointerEvent): Tap {
  const tapped = controlOf(event.target)
  const found = new Set([tapped])
  for (const right of [-reach, 0, reach])
    for (const down of [-reach, 0, reach]) {
      const element = document.elementFromPoint(event.clientX + right, event.clientY + down)
      if (element) found.add(controlOf(element))
    }
  const around = new Map([...found].map((control) => [control, lookOf(control)]))
  return { spot: event, time: event.timeStamp, until: event.timeStamp + doubleTapTime, tapped, around }
}

/** Whether a further tap hits a control that was in the same place, with the same text, at the first. */
function wasThere({ tapped, around }: Tap, { clientX, clientY }: Point, target: EventTarget | null) {
  const control = controlOf(target)
  const before = around.get(control)
  if (!before || control.closest(leaving)) return false
  // A toggle may change its own words, as "显示更多" does.
  if (control === tapped && control.matches(toggles)) return true
  const now = lookOf(control)
  if (now.words !== before.words || now.id !== before.id || now.rowCount < before.rowCount) return false
  const { left, right, top, bottom } = before.box
  return control === tapped || (clientX >= left && clientX <= right && clientY >= top && clientY <= bottom)
}

/** Installs the guard for the whole page. It listens in the capture phase, before any control does. */
export function guardAgainstDoubleTaps() {
  let last: Tap | undefined
  /** The touch under way: where it began, the last tap if that was on the same spot, and whether it is ignored. */
  let touch: { start: PointerEvent; first?: Tap; stray?: boolean } | undefined

  const beginAnew = () =>
    void (last && (last.until = Math.min(performance.now(), last.ignored ?? Infinity) + doubleTapTime))

  /**
   * When a row last took another record. Lists reuse their elements, so only its id tells. On a covered screen nobody
   * has aimed at the record before. Its style is looked at, since asking for a row's place would lay out a long list.
   */
  const renewed = new WeakMap<Node, number>()
  const noteRenewed = (rows: MutationRecord[]) => {
    for (const { target } of rows)
      if ((target as Element).closest<HTMLElement>('.screen')?.style.display !== 'none')
        renewed.set(target, performance.now())
  }
  new MutationObserver(noteRenewed).observe(document, { subtree: true, attributeFilter: ['data-id'] })

  function isStray(event: MouseEvent, target = event.target) {
    if (!touch) return false
    const row = (target as Element).closest('[data-id]')
    const renewedAt = (row && renewed.get(row)) ?? -Infinity
    const { start, first } = touch
    if (start.timeStamp < renewedAt + doubleTapTime) return true
    if (!first || wasThere(first, event, target)) return false
    // On a new screen whoever hits a text field only begins to type.
    const isField = (target as Element).closest('input, textarea, [contenteditable]')
    return start.timeStamp < (isField ? first.time + doubleTapTime : first.until)
  }

  function swallow(event: MouseEvent) {
    // A click from the keyboard or a script has a `detail` of 0, and always passes.
    if (!event.detail || !isStray(event)) return
    event.preventDefault()
    event.stopPropagation()
  }

  // The touch listeners are passive, so that scrolling never waits for this code.
  const on = <Name extends keyof WindowEventMap>(name: Name, listener: (event: WindowEventMap[Name]) => void) =>
    addEventListener(name, listener, { capture: true, passive: name.startsWith('touch') })

  watch([top, () => top.value?.content.value], beginAnew, { flush: 'post' })
  // While a sheet or a dialog slides in, the kit fades in an overlay behind it.
  const onFade = ({ target, animationName }: AnimationEvent) =>
    animationName === 'van-fade-in' && (target as Element).matches('.van-overlay') && beginAnew()
  on('animationstart', onFade)
  on('animationend', onFade)
  // On a busy phone the kit ends it before the browser does.
  on('animationcancel', onFade)

  on('pointerdown', (start) => {
    const isSameSpot = last && distance(start, last.spot) <= reach
    touch = start.isPrimary ? { start, first: isSameSpot ? last : undefined } : undefined
  })

  on('pointerup', (event) => {
    if (!touch || distance(event, touch.start) > tremor) return
    // The event goes to what the touch began on. Something else may have come under the finger meanwhile.
    touch.stray = isStray(event, document.elementFromPoint(event.clientX, event.clientY) ?? undefined)
    // A burst of taps stays ignored to its end. Somebody who taps again because nothing happened gets through.
    if (!touch.stray) last = note(event)
    else if (touch.first) {
      touch.first.ignored = event.timeStamp
      touch.first.until = Math.max(touch.first.until, event.timeStamp + burstTime)
    }
  })

  // Two parts of the kit don't wait for the click: a field's cross empties it when it is touched, and an enlarged
  // picture closes when the finger lifts. Other touches must begin as usual, since they may become a drag.
  on('touchstart', (event) => {
    if ((event.target as Element).closest('.van-field__clear') && touch && isStray(touch.start)) event.stopPropagation()
  })
  on('touchend', (event) => touch?.stray && event.stopPropagation())

  // This event gives a text field the focus and opens a native list.
  on('mousedown', swallow)
  on('click', (event) => {
    swallow(event)
    // The click that a label passes on to its input belongs to the same tap.
    touch = undefined
  })
}
