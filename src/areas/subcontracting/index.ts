import { screensOfArea } from '@/records'
import { SubcontractorRecord } from './SubcontractorRecord'
import { SubcontractRecord } from './SubcontractRecord'

export const families = [SubcontractorRecord, SubcontractRecord]
export const screens = screensOfArea(families)
