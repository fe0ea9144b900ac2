import { screensOfArea } from '@/records'
import { DetectionGuide } from './DetectionGuide'
import { EnterApply } from './EnterApply'
import { EnterInspection } from './EnterInspection'
import { InspectionReport } from './InspectionReport'
import { UseApply } from './UseApply'
import { WitnessInspection } from './WitnessInspection'

export const families = [EnterApply, EnterInspection, WitnessInspection, DetectionGuide, InspectionReport, UseApply]
export const screens = screensOfArea(families, {
  'pageG/MaterialEquipment/MaterialEQualityPricequipment/index': () => import('./QualityPrice.vue'),
})
