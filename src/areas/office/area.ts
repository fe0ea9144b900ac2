import type { AreaEntry } from '..'

export default { owns: ['pageH/OA/'] } satisfies AreaEntry
