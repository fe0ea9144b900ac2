import { screensOfArea } from '@/records'
import { ParentProject } from './ParentProject'
import { ParentProject_QRTZ } from './ParentProject_QRTZ'
import { Project } from './Project'
import { ProjectAccount_VSMK } from './ProjectAccount_VSMK'
import { ProjectChange } from './ProjectChange'
import { ProjectDetailed } from './ProjectDetailed'
import { ProjectName } from './ProjectName'
import { Project_JT } from './Project_JT'
import { Project_QRTZ } from './Project_QRTZ'
import { Project_VSMK } from './Project_VSMK'

export const families = [
  Project,
  ProjectDetailed,
  Project_JT,
  Project_QRTZ,
  Project_VSMK,
  ProjectAccount_VSMK,
  ParentProject,
  ParentProject_QRTZ,
  ProjectChange,
  ProjectName,
]

export const screens = screensOfArea(families, {
  'pageH/previous/ProjectDistribution/index': () => import('./ProjectDistribution.vue'),
})
