/*
 * Gathers the area's report families into one list and derives the screens from it, so a new
 * family must be added here to get its screens.
 */
import { screensOfArea } from '@/records'
import {
  WorkReportDaily,
  WorkReportDaily_QRTZ,
  WorkReportMonthly,
  WorkReportWeekly,
  WorkReportWeekly_VSMK,
} from './office'
import { WorkReportMonthlyExport } from './WorkReportMonthlyExport'
import { WorkReportMonthly_VSMK } from './WorkReportMonthly_VSMK'

export const families = [
  WorkReportDaily,
  WorkReportDaily_QRTZ,
  WorkReportWeekly,
  WorkReportWeekly_VSMK,
  WorkReportMonthly,
  WorkReportMonthly_VSMK,
  WorkReportMonthlyExport,
]
export const screens = screensOfArea(families)
