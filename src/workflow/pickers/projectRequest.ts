import type { PageRequest } from '@/server/paged'

/** What a form does differently when it offers projects. */
export interface ProjectPickerOptions {
  /** Further keys of the top-level requests. */
  filter?: Record<string, unknown>
  /** The server's rule about top-level projects isn't asked for, and their names stand without a label. */
  free?: boolean
  /** Every usable project in one list. */
  flat?: boolean
  /** The top level too comes as the server lists it, usable or not, and under no rule. */
  unfiltered?: boolean
  /** A sub-project's name stands without its label. */
  bareBelow?: boolean
  /** Sub-projects too are asked for in the order of their names; 'lists': but not when they are only looked for. */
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
