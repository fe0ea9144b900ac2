import type { AreaEntry } from '..'

export default { owns: ['pageG/MaterialEquipment/'] } satisfies AreaEntry
