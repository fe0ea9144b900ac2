import { get, post } from '@/server/request'

export const getMeEnterApplyList = post('/pm/material/v1/meEnterApply/getMeEnterApplyList')
export const getMeEnterApplyByEaId = get('/pm/material/v1/meEnterApply/getMeEnterApplyByEaId')
export const createOrUpdateMeEnterApply = post<string>('/pm/material/v1/meEnterApply/createOrUpdateMeEnterApply')
export const getMeTypeLibraryList = post('/pm/material/v1/meTypeLibrary/getMeTypeLibraryList')
export const getMeEnterApplyDtlList = post('/pm/material/v1/meEnterApplyDtl/getMeEnterApplyDtlList')

export const getMeEnterInspectionList = post('/pm/material/v1/meEnterInspection/getMeEnterInspectionList')
export const getMeEnterInspectionByEiId = get('/pm/material/v1/meEnterInspection/getMeEnterInspectionByEiId')
export const createOrUpdateMeEnterInspection = post<string>(
  '/pm/material/v1/meEnterInspection/createOrUpdateMeEnterInspection',
)

export const getMeDetectionGuideList = post('/pm/material/v1/meDetectionGuide/getMeDetectionGuideList')
export const getMeDetectionGuideByDgId = get('/pm/material/v1/meDetectionGuide/getMeDetectionGuideByDgId')
export const createOrUpdateMeDetectionGuide = post<string>(
  '/pm/material/v1/meDetectionGuide/createOrUpdateMeDetectionGuide',
)

export const getMeWitnessDtlList = post('/pm/material/v1/meWitnessDtl/getMeWitnessDtlList')
export const getMeWitnessInspectionByWiId = get('/pm/material/v1/meWitnessInspection/getMeWitnessInspectionByWiId')
export const createOrUpdateMeWitnessInspection = post<string>(
  '/pm/material/v1/meWitnessInspection/createOrUpdateMeWitnessInspection',
)

export const getMeInspectionReportList = post('/pm/material/v1/meInspectionReport/getMeInspectionReportList')
export const getMeInspectionReportByIrId = get('/pm/material/v1/meInspectionReport/getMeInspectionReportByIrId')
export const getMeUseApplyList = post('/pm/material/v1/meUseApply/getMeUseApplyList')
