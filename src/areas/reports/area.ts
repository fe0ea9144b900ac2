/*
 * Names the directory prefix that the reports area owns.
 */
import type { AreaEntry } from '..'

export default { owns: ['pageH/OA/WorkReport/'] } satisfies AreaEntry
