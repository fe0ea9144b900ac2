import type { Component } from 'vue'

/** What stands behind a screen path: a component, or one that many screens share and its properties. */
export type ScreenView = Component | { view: Component; props: Record<string, unknown> }

/** Screens by path ("pageJ/Task/index"); a function loads the screen when it is first opened. */
export type Screens = Record<string, ScreenView | (() => Promise<{ default: ScreenView }>)>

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

/** The view of a screen, or nothing while its area isn't built. */
export async function findView(path: string): Promise<ScreenView | undefined> {
  const screens = (await ownerOf(path)?.load())?.screens
  const found = screens?.[path]
  return typeof found === 'function' && !('setup' in found) ? (await (found as () => Promise<{ default: ScreenView }>)()).default : (found as ScreenView | undefined)
}
