import type { Component } from 'vue'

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
  /** Beginnings of the paths that are its own; the longest beginning wins. */
  owns: string[]
  load: () => Promise<{ screens: Screens }>
}

const areas: Area[] = []

export const register = (...more: Area[]) => void areas.push(...more)

function ownerOf(path: string): Area | undefined {
  let owner: Area | undefined
  let longest = -1
  for (const area of areas)
    for (const beginning of area.owns)
      if (path.startsWith(beginning) && beginning.length > longest) {
        owner = area
        longest = beginning.length
      }
  return owner
}

/** What draws a screen, or nothing while its area isn't built. */
export async function findView(path: string): Promise<View | undefined> {
  const area = await ownerOf(path)?.load()
  const found = area?.screens[path]
  if (!found) return
  if (typeof found === 'function') return { component: (await found()).default }
  return { component: (await found.load()).default, props: found.props }
}
