import { screensOfArea } from '@/records'
import { AgentConstructionContract } from './AgentConstructionContract'
import { CommodityContract } from './CommodityContract'
import { ConstructionContract } from './ConstructionContract'
import { GeneralContract } from './GeneralContract'
import { GeneralContract01 } from './GeneralContract01'
import { GuaranteeLetterBack, GuaranteeLetterSign } from './GuaranteeLetter'
import { ServiceContract } from './ServiceContract'

export const families = [
  ConstructionContract,
  AgentConstructionContract,
  CommodityContract,
  ServiceContract,
  GeneralContract,
  GeneralContract01,
  GuaranteeLetterSign,
  GuaranteeLetterBack,
]
export const screens = screensOfArea(families)
