import type { Screen } from '@/navigation'

/**
 * Replaces the picker screen with a new form. The form gets the chosen row under the query key `as`, and all of the
 * picker's own query except `pid`, which only told the picker what to list.
 */
export function handOn(screen: Screen, as: string, row: unknown, target = './update') {
  const { pid: _, ...received } = screen.query
  return screen.replace(target, { ...received, [as]: row })
}
