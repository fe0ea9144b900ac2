import type { AreaEntry } from '..'

export default { owns: ['pageE/Audit/'] } satisfies AreaEntry
