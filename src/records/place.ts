import { inject, provide, type InjectionKey } from 'vue'
import { useScreen } from '@/navigation'
import { toast } from '@/ui/feedback'
import type { Place, Way } from './types'

const placeKey: InjectionKey<Place> = Symbol('place')

function plainPlace(): Place {
  const { query, open, replace, write } = useScreen()
  return { title: query.name ?? '', query, chosen: {}, open, replace, write, reload: async () => {} }
}

/** Provides the `Place` that the cards and lines inside the calling component get as `on`. */
export function providePlace(own: Partial<Place> = {}): Place {
  const place = { ...plainPlace(), ...own }
  provide(placeKey, place)
  return place
}

export const usePlace = () => inject(placeKey, plainPlace, true)

export async function follow(way: Way, on: Place) {
  if (typeof way === 'string') toast.fail(way)
  else if (way) await (way.replace ? on.replace : on.open)(way.path, way.query)
}
