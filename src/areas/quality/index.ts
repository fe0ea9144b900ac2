import { screensOfArea } from '@/records'
import { GroundCollapse } from './GroundCollapse'
import { inspectorReports } from './inspectorReports'
import { QsPlan } from './QsPlan'
import { QsType } from './QsType'
import { QualityRecord } from './QualityRecord'
import { QualitySafetyRecord_Bj } from './QualitySafetyRecord_Bj'
import { SafetyRecord } from './SafetyRecord'
import { ViolationPunishment } from './ViolationPunishment'

export const families = [
  QsType,
  QsPlan,
  QualityRecord,
  SafetyRecord,
  QualitySafetyRecord_Bj,
  ViolationPunishment,
  GroundCollapse,
  ...inspectorReports,
]
export const screens = screensOfArea(families)
