import type { Component } from 'vue'
import { fetched } from './fetched'

/** Fetches a screen's component when the screen is first opened. */
export type Load = () => Promise<{ default: Component }>

/** Screens by path ("pageJ/Task/index"). Those that share a component are told apart by its properties. */
export type Screens = Record<string, Load | { load: Load; props: Record<string, unknown> }>

export interface View {
  component: Component
  props?: Record<string, unknown>
}

/** What answers for a part of the route table. Its code loads when the first of its screens is opened. */
export interface Area {
  /** Beginnings of the paths among which its screens are. Areas may share one: none hides another's screens. */
  owns: string[]
  load: () => Promise<{ screens: Screens }>
}

const areas: Area[] = []

export const register = (...more: Area[]) => void areas.push(...more)

/** The areas that may have a screen. The one with the longest beginning stands first, so that no other need load. */
export function candidatesFor(path: string): Area[] {
  const fit = ({ owns }: Area) => Math.max(0, ...owns.map((start) => (path.startsWith(start) ? start.length : 0)))
  return areas.filter(fit).sort((one, other) => fit(other) - fit(one))
}

/** What draws a screen, or nothing where no area has the path. */
export async function findView(path: string): Promise<View | undefined> {
  for (const area of candidatesFor(path)) {
    const found = (await fetched(area.load)).screens[path]
    if (typeof found === 'function') return { component: (await fetched(found)).default }
    if (found) return { component: (await fetched(found.load)).default, props: found.props }
  }
}
