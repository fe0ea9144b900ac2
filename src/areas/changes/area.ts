/*
 * Claims the page directories below pageM/EngineeringChange/ for this area.
 */
import type { AreaEntry } from '..'

export default { owns: ['pageM/EngineeringChange/'] } satisfies AreaEntry
