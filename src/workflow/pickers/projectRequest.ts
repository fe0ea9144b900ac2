import type { PageRequest } from '@/server/paged'

/** How a form's project picker differs from the usual one. */
export interface ProjectPickerOptions {
  /** Further members of the request for top-level projects. */
  filter?: Record<string, unknown>
  /** Ignores the server's rule against choosing a top-level project, and shows their names without a label. */
  free?: boolean
  /** Lists all usable projects together, without levels. */
  flat?: boolean
  /**
   * Lists the top-level projects unfiltered, even unusable ones, and ignores the server's rule against choosing them.
   */
  unfiltered?: boolean
  /** Shows a sub-project's name without its label. */
  bareBelow?: boolean
  /** Sorts sub-projects by name too. With 'lists', the request that only checks whether there are any isn't sorted. */
  sorted?: boolean | 'lists'
}

export const byName = { sortFiled: 'pName', sortType: 'ASC' }
const usable = { pStatus: '1', ...byName }

/** The body of one request: sub-projects come as the server lists them, top-level ones filtered and sorted. */
export function projectRequest(
  { page, size, keyword }: PageRequest,
  { filter, flat, unfiltered, sorted }: ProjectPickerOptions = {},
  parent?: string,
) {
  const named = keyword === undefined ? {} : { pName: keyword }
  if (parent !== undefined || unfiltered)
    return { page, size, pParentId: parent ?? '0', ...(sorted && byName), ...named }
  if (flat) return { page, size, ...usable, pName: '', pCode: '', ...filter, ...named }
  return { page, size, ...usable, containDiscard: 0, pParentId: '0', ...filter, ...named }
}
