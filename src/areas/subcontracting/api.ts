import { get, post } from '@/server/request'

export const getSubcontractorRecordList = post('/pm/sub/v1/subcontractorRecord/getSubcontractorRecordList')
export const getSubcontractorRecordBySrId = get('/pm/sub/v1/subcontractorRecord/getSubcontractorRecordBySrId')
export const createOrUpdateSubcontractorRecord = post<string>(
  '/pm/sub/v1/subcontractorRecord/createOrUpdateSubcontractorRecord',
)

export const getSubcontractRecordList = post('/pm/sub/v1/subcontractRecord/getSubcontractRecordList')
export const getSubcontractRecordByScId = get('/pm/sub/v1/subcontractRecord/getSubcontractRecordByScId')
export const createOrUpdateSubcontractRecord = post<string>(
  '/pm/sub/v1/subcontractRecord/createOrUpdateSubcontractRecord',
)
