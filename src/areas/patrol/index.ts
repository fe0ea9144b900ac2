/*
 * Gathers the three patrol families and builds the area's screens from them.
 */
import { screensOfArea } from '@/records'
import { patrolPage } from './patrolPage'
import { patrolLine, patrolPlan } from './patrolPlan'

export const families = [patrolPlan, patrolLine, patrolPage]
export const screens = screensOfArea(families)
