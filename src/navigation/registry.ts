import type { Component } from 'vue'
import { fetched } from './fetched'

/** Fetches a screen's component when the screen is first opened. */
export type Load = () => Promise<{ default: Component }>

/** Screens by path, such as "pageJ/Task/index". Screens that share a component give it different `props`. */
export type Screens = Record<string, Load | { load: Load; props: Record<string, unknown> }>

export interface View {
  component: Component
  props?: Record<string, unknown>
}

/** A group of screens whose code loads when the first of them is opened. */
export interface Area {
  /** The prefixes of its screens' paths, such as "pageF/Design/". Several areas may have the same prefix. */
  owns: string[]
  load: () => Promise<{ screens: Screens }>
}

const areas: Area[] = []

export const register = (...more: Area[]) => void areas.push(...more)

/** The areas that may have this path. The longest prefix comes first, so that usually only one area has to load. */
export function candidatesFor(path: string): Area[] {
  const fit = ({ owns }: Area) => Math.max(0, ...owns.map((start) => (path.startsWith(start) ? start.length : 0)))
  return areas.filter(fit).sort((one, other) => fit(other) - fit(one))
}

/** Loads a screen's component with its props. Gives undefined if no area has the path. */
export async function findView(path: string): Promise<View | undefined> {
  for (const area of candidatesFor(path)) {
    const found = (await fetched(area.load)).screens[path]
    if (typeof found === 'function') return { component: (await fetched(found)).default }
    if (found) return { component: (await fetched(found.load)).default, props: found.props }
  }
}
