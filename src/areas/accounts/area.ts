import type { AreaEntry } from '..'

export default { owns: ['pageB/CompanyAccount/'] } satisfies AreaEntry
