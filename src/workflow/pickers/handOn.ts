import type { Screen } from '@/navigation'

/**
 * Gives the chosen row to the form that asked: a new form takes the picker's place,
 * with everything that the picker had received. `pid` only told the picker what to list.
 */
export function handOn(screen: Screen, as: string, row: unknown, target = './update') {
  const { pid: _, ...received } = screen.query
  return screen.replace(target, { ...received, [as]: row })
}
