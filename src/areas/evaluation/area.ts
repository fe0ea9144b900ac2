/*
 * Claims the evaluation directory for this area, before its screens load.
 */
import type { AreaEntry } from '..'

export default { owns: ['pageE/PerformanceEvaluationManage/'] } satisfies AreaEntry
