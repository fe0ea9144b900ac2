import { fetched } from './fetched'
import { first, type RouteEntry } from './first-routes'

export const routeTable = () => import('./route-table')

/** A screen's route. A path that isn't in the table gets a default route, so that it still opens. */
export async function routeOf(path: string): Promise<RouteEntry> {
  if (first[path]) return first[path]
  const { routes, unlisted } = await fetched(routeTable)
  return routes.get(path) ?? unlisted(path)
}
