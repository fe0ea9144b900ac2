import { screensOfArea } from '@/records'
import { ConAcceptance } from './ConAcceptance'
import { ConAcceptance01 } from './ConAcceptance01'
import { ConAcceptance02 } from './ConAcceptance02'
import { ConAcceptance03 } from './ConAcceptance03'

export const families = [ConAcceptance01, ConAcceptance02, ConAcceptance03, ConAcceptance]
export const screens = screensOfArea(families)
