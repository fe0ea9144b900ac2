/*
 * Names the directory prefix that the risk area owns.
 */
import type { AreaEntry } from '..'

export default { owns: ['pageE/RiskWarn/'] } satisfies AreaEntry
