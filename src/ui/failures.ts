// When the network drops, every panel and every file slot of a screen fails for the same reason. The reason is then
// said only once, and one "重试" asks again for all of them.
import { computed, inject, onUnmounted, provide, shallowReactive, type InjectionKey } from 'vue'

interface Place {
  /** What the place would say by itself. It is empty while nothing has failed there. */
  problem(): string | undefined
  retry(): unknown
}

const placesKey: InjectionKey<Place[]> = Symbol()

/** Joins the failures of everything that this screen or sheet draws. */
export const joinFailures = () => provide(placesKey, shallowReactive([]))

/** For a component that shows a failure: the words to show, and what its "重试" does. */
export function useFailure(problem: Place['problem'], retry: Place['retry']) {
  const places = inject(placesKey, (): Place[] => [], true)
  const mine = { problem, retry }
  places.push(mine)
  onUnmounted(() => places.splice(places.indexOf(mine), 1))

  const words = computed(() => {
    const own = problem()
    if (!own) return ''
    const named = places.some((place) => place.problem()?.endsWith(`：${own}`))
    return named || places.find((place) => place.problem() === own) !== mine ? '加载失败' : own
  })
  const retryAll = () => places.filter((place) => place.problem()).forEach((place) => place.retry())
  return { words, retryAll }
}
