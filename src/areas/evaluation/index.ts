/*
 * Gathers the area's families and turns them into screens; a family left out of the array has no
 * screen here.
 */
import { screensOfArea } from '@/records'
import { Evaluate } from './Evaluate'
import { EvalutionForm } from './EvalutionForm'
import { GradeRule } from './GradeRule'
import { MeetingConfirm } from './MeetingConfirm'
import { PeInfoCollect } from './PeInfoCollect'
import { Result } from './Result'

export const families = [GradeRule, EvalutionForm, Evaluate, PeInfoCollect, MeetingConfirm, Result]
export const screens = screensOfArea(families)
