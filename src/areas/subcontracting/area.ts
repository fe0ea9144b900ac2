import type { AreaEntry } from '..'

export default { owns: ['pageB/Subcontract/'] } satisfies AreaEntry
