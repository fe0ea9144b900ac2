import type { AreaEntry } from '..'

export default { owns: ['pageH/previous/Project', 'pageH/previous/ParentProject'] } satisfies AreaEntry
