import { get, post } from '@/server/request'

// Endpoints that several areas share. The `createOrUpdate` ones return the saved record's id.
export const createOrUpdateOaWorkReport = post<string>('/pm/OA/WorkReport/createOrUpdateOaWorkReport')
export const createOrUpdateMaintenanceRecord = post<string>('/pm/v1/maintenanceRecord/createOrUpdateMaintenanceRecord')

export const getQsRecordList = post('/pm/safety/v1/qsRecord/getQsRecordList')
export const getPeGradeRuleList = post('/pm/v1/peGradeRule/getPeGradeRuleList')
export const approvalPreProjectRegister = post('/pm/v1/projectRegister/approvalPreProjectRegister')

/** Gives the values that a record's fields had before its last change, by field name. */
export const getFiledLastChangeByKey = get<Record<string, unknown> | null>(
  '/api/v1/FiledChange/getFiledLastChangeByKey',
)

export const formerValues = async (fcrKey: string) =>
  fcrKey ? ((await getFiledLastChangeByKey({ fcrKey })) ?? undefined) : undefined
