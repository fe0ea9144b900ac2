import { register, type Area, type Screens } from '@/navigation'
import { screens as shell } from '@/shell'
import { registerApproval, type Load } from '@/workflow/approval/parts'

/** An area's `area.ts`: all that the client knows before the area is opened. It is part of the start-up bundle. */
export interface AreaEntry extends Pick<Area, 'owns'> {
  /** Loaders for what the area adds to the approval screen (see `ApprovalPart`), by template code. */
  approvals?: [code: string | RegExp, load: Load][]
}

const entries = import.meta.glob<AreaEntry>('./*/area.ts', { eager: true, import: 'default' })
const modules = import.meta.glob<{ screens: Screens }>('./*/index.ts')

/** All areas by name. A folder's `area.ts` says which paths it owns, and its `index.ts` exports the screens. */
export const areas: Record<string, Area> = {
  shell: { owns: ['pages/', 'pageG/system1/'], load: async () => ({ screens: shell }) },
  workflow: { owns: ['pageJ/', 'pageG/TaskProcess/'], load: () => import('@/workflow') },
}
for (const [file, load] of Object.entries(modules)) {
  const name = file.split('/')[1]!
  areas[name] = { owns: entries[`./${name}/area.ts`]?.owns ?? [], load }
}

export function registerEverything() {
  register(...Object.values(areas))
  for (const { approvals = [] } of Object.values(entries))
    for (const [code, load] of approvals) registerApproval(code, load)
}
