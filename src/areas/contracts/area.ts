import type { AreaEntry } from '..'

export default { owns: ['pageD/ContractManage/ContractSigning/'] } satisfies AreaEntry
