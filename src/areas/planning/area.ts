import type { AreaEntry } from '..'

export default { owns: ['pageE/Plan/'] } satisfies AreaEntry
