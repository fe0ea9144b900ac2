/*
 * Claims the directory prefix that all three completion families share.
 */
import type { AreaEntry } from '..'

export default { owns: ['pageC/ProjectCompletion/'] } satisfies AreaEntry
