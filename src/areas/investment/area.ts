/*
 * Claims the folder under which the investment screens have their directories.
 */
import type { AreaEntry } from '..'

export default { owns: ['pageA/InvestmentControl/'] } satisfies AreaEntry
