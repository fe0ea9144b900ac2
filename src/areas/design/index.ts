import { screensOfArea } from '@/records'
import { DesignConcept } from './DesignConcept'
import { PreProApproval } from './PreProApproval'

export const families = [PreProApproval, DesignConcept]
export const screens = screensOfArea(families)
