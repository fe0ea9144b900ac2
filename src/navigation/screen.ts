import { inject, onBeforeUnmount, onMounted, type InjectionKey } from 'vue'
import { top, type Moment, type Screen } from './stack'

export const screenKey: InjectionKey<Screen> = Symbol('screen')

/** The screen that the calling component is on. */
export function useScreen(): Screen {
  const screen = inject(screenKey)
  if (!screen) throw new Error('useScreen outside a screen')
  return screen
}

/** Like `useScreen`, and sets the title to the query's `name`, if there is one, followed by `end`, such as "详情". */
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

/** Runs when the user comes back to this screen after one above it has sent something that changes data. */
export function onOutdated(handler: () => unknown) {
  const screen = useScreen()
  let seen = screen.outdated
  const look = () => {
    if (seen === screen.outdated) return
    seen = screen.outdated
    return handler()
  }
  onBeforeUnmount(screen.on('show', look))
}

export const onPullDown = when('pullDown')
export const onReachBottom = when('reachBottom')
/** Runs when the user goes back. A handler that returns true keeps the screen open. */
export const onBack = when('back')
