import { get, post } from '@/server/request'

export const getQsTypeByParentId = get('/pm/safety/v1/qsType/getQsTypeByParentId')
export const getQsTypeTreeList = post('/pm/safety/v1/qsType/getQsTypeTreeList')

export const getQsPlanList = post('/pm/safety/v1/qsPlan/getQsPlanList')
export const getQsPlanById = get('/pm/safety/v1/qsPlan/getQsPlanById')
export const createOrUpdateQsPlan = post<string>('/pm/safety/v1/qsPlan/createOrUpdateQsPlan')

export const getQsRecordByQsrId = get('/pm/safety/v1/qsRecord/getQsRecordByQsrId')
export const createOrUpdateQsRecord = post<string>('/pm/safety/v1/qsRecord/createOrUpdateQsRecord')
export const updateRectifyPic = post('/pm/safety/v1/qsRecord/updateRectifyPic')

export const getQsViolationPunishmentList = post('/pm/safety/v1/qsViolation/getQsViolationPunishmentList')
export const getQsViolationPunishmentById = get('/pm/safety/v1/qsViolation/getQsViolationPunishmentById')
export const createOrUpdateQsViolationPunishment = post<string>(
  '/pm/safety/v1/qsViolation/createOrUpdateQsViolationPunishment',
)

export const getQsGroundCollapseList = post('/pm/safety/v1/qsGroundCollapse/getQsGroundCollapseList')
export const getQsGroundCollapseById = get('/pm/safety/v1/qsGroundCollapse/getQsGroundCollapseById')
export const createOrUpdateQsGroundCollapse = post<string>(
  '/pm/safety/v1/qsGroundCollapse/createOrUpdateQsGroundCollapse',
)
