/*
 * Claims the paths under `pageF/Design/`, where the area's families have their directories.
 */
import type { AreaEntry } from '..'

export default { owns: ['pageF/Design/'] } satisfies AreaEntry
