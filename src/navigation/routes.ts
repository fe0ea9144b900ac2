import { first, type RouteEntry } from './first-routes'

/** A path outside the table still opens. */
export async function routeOf(path: string): Promise<RouteEntry> {
  if (first[path]) return first[path]
  const { routes, unlisted } = await import('./route-table')
  return routes.get(path) ?? unlisted(path)
}
