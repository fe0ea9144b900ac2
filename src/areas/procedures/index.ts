import type { Screens } from '@/navigation'
import { screensOfArea, type Row } from '@/records'
import type { PageRequest } from '@/server/paged'
import { getProCpList } from './api'
import { ProcedureHandle, ProcedureHandleFlow } from './handling/subtask'
import { HandleExperienceQuery, HandleRecordQuery, ProcedureDocQuery } from './ledgers'
import { ProcedureLibrary, ProcedureTemplate } from './library'
import { PlanNodes, ProjectProcedure, ProjectProcedureFlow } from './plans'
import { ProcedureChange } from './ProcedureChange'
import { ProcedureTask } from './ProcedureTask'
import { HandleStatistics, NodesOfPerson, NodesOfPlan, ProcedureStatistics } from './statistics'

export const families = [
  ProcedureLibrary,
  ProcedureTemplate,
  ProjectProcedure,
  PlanNodes,
  ProjectProcedureFlow,
  ProcedureHandle,
  ProcedureHandleFlow,
  ProcedureChange,
  ProcedureTask,
  HandleStatistics,
  NodesOfPerson,
  ProcedureStatistics,
  NodesOfPlan,
  HandleRecordQuery,
  HandleExperienceQuery,
  ProcedureDocQuery,
]

/** The two screens for choosing a node: first an approved plan, then a node of its tree. */
const nodeChoice = (directory: string, use: 'handling' | 'cancelling'): Screens => ({
  [`${directory}/index`]: {
    load: () => import('@/workflow/pickers/MarkedProject.vue'),
    props: {
      ask: ({ page, size }: PageRequest) => getProCpList({ page, size, state: 7 }),
      by: 'cpId',
      target: ({ cpId, pName, pId }: Row) => ({
        path: './construction',
        query: { entityID: cpId, name: pName ?? '', pid: pId },
      }),
    },
  },
  [`${directory}/construction`]: { load: () => import('./tree/NodeChoice.vue'), props: { use } },
})

const handling = (directory: string, flowEdition: boolean): Screens => ({
  ...nodeChoice(directory, 'handling'),
  [`${directory}/details`]: { load: () => import('./handling/NodeHandling.vue'), props: { flowEdition } },
  [`${directory}/selection`]: () => import('./handling/LetterChoice.vue'),
})

export const screens = screensOfArea(families, {
  'pageD/ConstructionProcedureManage/ConstructionProcedure/index': () => import('./dashboard/Dashboard.vue'),
  ...handling(ProcedureHandle.directory, false),
  ...handling(ProcedureHandleFlow.directory, true),
  ...nodeChoice(ProcedureChange.directory, 'cancelling'),
})
