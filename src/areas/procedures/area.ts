import type { AreaEntry } from '..'

export default { owns: ['pageD/ConstructionProcedureManage/'] } satisfies AreaEntry
