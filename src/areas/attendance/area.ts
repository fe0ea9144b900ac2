import type { AreaEntry } from '..'

export default { owns: ['pageC/Attendance/'] } satisfies AreaEntry
