import { screensOfArea, type Row } from '@/records'
import { getProjectStreamlineList } from '@/server/api/projects'
import type { PageRequest } from '@/server/paged'
import { ArchiveDirectory, DocumentTemplates } from './ArchiveDirectory'
import { ArchiveEdit, ArchiveEntries } from './ArchiveEdit'
import { ArchiveFilingApply } from './ArchiveFilingApply'
import { ArchiveStatistics, ArchiveStatisticsTree, CountedDirectories } from './statistics'

export const families = [
  ArchiveDirectory,
  DocumentTemplates,
  ArchiveEdit,
  ArchiveEntries,
  ArchiveFilingApply,
  ArchiveStatistics,
  ArchiveStatisticsTree,
  CountedDirectories,
]

export const screens = screensOfArea(families, {
  'pageD/Archive/ArchiveEdit/index': {
    load: () => import('@/workflow/pickers/MarkedProject.vue'),
    props: {
      ask: ({ page, size, keyword }: PageRequest) => getProjectStreamlineList({ page, size, pName: keyword }),
      by: 'pId',
      target: ({ pId }: Row) => ({ path: './page', query: { entityID: pId } }),
    },
  },
  'pageD/Archive/ArchiveStatistics/ArchiveStatisticsDetails': () => import('@/ui/EmptyState.vue'),
})
