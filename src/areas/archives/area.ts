import type { AreaEntry } from '..'

export default { owns: ['pageD/Archive/'] } satisfies AreaEntry
