import type { AreaEntry } from '..'

export default { owns: ['pageA/Supervision/'] } satisfies AreaEntry
