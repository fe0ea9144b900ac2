import { screensOfArea } from '@/records'
import { SupDisclosure } from './SupDisclosure'
import { SupNotice } from './SupNotice'
import { SupOnSite } from './SupOnSite'
import { SupPlan } from './SupPlan'
import { SupWorkReportDaily, SupWorkReportMonthly, SupWorkReportWeekly } from './supervisorReports'

export const families = [
  SupPlan,
  SupOnSite,
  SupDisclosure,
  SupWorkReportDaily,
  SupWorkReportWeekly,
  SupWorkReportMonthly,
]
export const screens = screensOfArea([...families, SupNotice])
