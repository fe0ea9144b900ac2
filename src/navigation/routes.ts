import { fetched } from './fetched'
import { first, type RouteEntry } from './first-routes'

export const routeTable = () => import('./route-table')

/** A path outside the table still opens. */
export async function routeOf(path: string): Promise<RouteEntry> {
  if (first[path]) return first[path]
  const { routes, unlisted } = await fetched(routeTable)
  return routes.get(path) ?? unlisted(path)
}
