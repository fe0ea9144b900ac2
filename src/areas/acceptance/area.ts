import type { AreaEntry } from '..'

export default { owns: ['pageF/Construction/ConAcceptance'] } satisfies AreaEntry
