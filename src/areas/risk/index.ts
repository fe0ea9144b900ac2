/*
 * Gathers the area's four families into one list and derives the screens from it.
 */
import { screensOfArea } from '@/records'
import { DepartmentTaskQuery } from './DepartmentTaskQuery'
import { KeyIndicatorQuery } from './KeyIndicatorQuery'
import { RiskWarnAnnualQuery, RiskWarnQuery } from './RiskWarn'

export const families = [RiskWarnQuery, RiskWarnAnnualQuery, KeyIndicatorQuery, DepartmentTaskQuery]
export const screens = screensOfArea(families)
