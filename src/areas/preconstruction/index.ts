import { screensOfArea } from '@/records'
import { CommandPost, CommandPost_ML } from './CommandPost'
import { ConstructionPermit } from './ConstructionPermit'
import { DesignProposalRegister_Sporadic } from './DesignProposalRegister_Sporadic'
import { ProConstructionPlan } from './ProConstructionPlan'
import { ProjectAssignment } from './ProjectAssignment'
import { ProjectRegister, ProjectRegister_JT, ProjectRegister_VSMK } from './ProjectRegister'
import { ReportedPersonnel } from './ReportedPersonnel'

export const families = [
  ProjectRegister,
  ProjectRegister_JT,
  ProjectRegister_VSMK,
  ProjectAssignment,
  ProConstructionPlan,
  ConstructionPermit,
  CommandPost,
  CommandPost_ML,
  ReportedPersonnel,
  DesignProposalRegister_Sporadic,
]
export const screens = screensOfArea(families)
