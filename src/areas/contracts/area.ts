import type { AreaEntry } from '..'

export default { owns: ['pageD/ContractManage/'] } satisfies AreaEntry
