import { inject, onBeforeUnmount, onMounted, type InjectionKey } from 'vue'
import { top, type Moment, type Screen } from './stack'

export const screenKey: InjectionKey<Screen> = Symbol('screen')

/** The screen that the component stands on. */
export function useScreen(): Screen {
  const screen = inject(screenKey)
  if (!screen) throw new Error('useScreen outside a screen')
  return screen
}

/** The same, under the name that its query gives it, if any; `end` stands behind that. */
export function useNamedScreen(end = ''): Screen {
  const screen = useScreen()
  if (screen.query.name) screen.title.value = screen.query.name + end
  return screen
}

function when(moment: Moment) {
  return (handler: () => unknown) => {
    const off = useScreen().on(moment, handler)
    onBeforeUnmount(off)
  }
}

/** Runs when the screen comes to the front: once mounted, and on every return to it. */
export function onShow(handler: () => unknown) {
  const screen = useScreen()
  onBeforeUnmount(screen.on('show', handler))
  onMounted(() => {
    if (top.value === screen) return handler()
  })
}

export const onPullDown = when('pullDown')
export const onReachBottom = when('reachBottom')
/** Runs on the back key; true keeps the screen. */
export const onBack = when('back')
