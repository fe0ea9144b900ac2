/*
 * Claims the screens under `pageE/Statistic/` for the ledgers area.
 */
import type { AreaEntry } from '..'

export default { owns: ['pageE/Statistic/'] } satisfies AreaEntry
