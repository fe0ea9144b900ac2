import { screensOfArea } from '@/records'
import { AgentConstructionContract } from './AgentConstructionContract'
import { ConstructionContract } from './ConstructionContract'

export const families = [ConstructionContract, AgentConstructionContract]
export const screens = screensOfArea(families)
