/*
 * Gathers the area's families and derives its screens from them, so a family that is imported but
 * left out of `families` gets no screen here.
 */
import { screensOfArea } from '@/records'
import { ConComplete, ConDelay, ConExamine, ConStartApply } from './applications'
import { ConOrganizationalDesign } from './ConOrganizationalDesign'
import { ConWorkReportDaily, ConWorkReportMonthly, ConWorkReportWeekly } from './contractorReports'

export const families = [
  ConOrganizationalDesign,
  ConStartApply,
  ConExamine,
  ConDelay,
  ConComplete,
  ConWorkReportDaily,
  ConWorkReportWeekly,
  ConWorkReportMonthly,
]
export const screens = screensOfArea(families)
