import type { AreaEntry } from '..'

export default { owns: ['pageB/QS/'], approvals: [['QualityRecord', () => import('./approval')]] } satisfies AreaEntry
