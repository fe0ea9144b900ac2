/*
 * Gathers four families into the area's screens, including SelectedExpert, which selection records
 * open.
 */
import { screensOfArea } from '@/records'
import { SecExpert } from './SecExpert'
import { SecExpert01 } from './SecExpert01'
import { SecSelectionRecord, SelectedExpert } from './SecSelectionRecord'

export const families = [SecExpert, SecExpert01, SecSelectionRecord, SelectedExpert]
export const screens = screensOfArea(families)
