/*
 * Declares the path prefix under which the area's families put their directories.
 */
import type { AreaEntry } from '..'

export default { owns: ['pageF/Construction/'] } satisfies AreaEntry
