import type { AreaEntry } from '..'

export default { owns: ['pageK/SectionManage/'] } satisfies AreaEntry
