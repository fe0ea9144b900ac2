import { register, type Area, type Screens } from '@/navigation'
import { screens as shell } from '@/shell'
import { registerApproval, type Load } from '@/workflow/approval/parts'

/** An area's `area.ts`: all that the client knows of it before it is opened. It comes with the first screen. */
export interface AreaEntry extends Pick<Area, 'owns'> {
  /** What it hangs on the approval of records, by their template code. */
  approvals?: [code: string | RegExp, load: Load][]
}

const entries = import.meta.glob<AreaEntry>('./*/area.ts', { eager: true, import: 'default' })
const modules = import.meta.glob<{ screens: Screens }>('./*/index.ts')

/** Who answers for which screens, by name. A folder joins by its `area.ts`; its `index.ts` has the screens. */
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
