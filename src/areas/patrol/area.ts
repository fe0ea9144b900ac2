/*
 * Claims the paths under `pageN/securityPatrol/` for the patrol area.
 */
import type { AreaEntry } from '..'

export default { owns: ['pageN/securityPatrol/'] } satisfies AreaEntry
