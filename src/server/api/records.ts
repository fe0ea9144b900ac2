import { get, post } from '@/server/request'

// Writes that the approval or the forms of several areas share. Each answers the saved record's id.
export const createOrUpdateOaWorkReport = post<string>('/pm/OA/WorkReport/createOrUpdateOaWorkReport')
export const createOrUpdateMaintenanceRecord = post<string>('/pm/v1/maintenanceRecord/createOrUpdateMaintenanceRecord')

export const getQsRecordList = post('/pm/safety/v1/qsRecord/getQsRecordList')
export const getPeGradeRuleList = post('/pm/v1/peGradeRule/getPeGradeRuleList')
export const approvalPreProjectRegister = post('/pm/v1/projectRegister/approvalPreProjectRegister')

/** Members named like the record's fields, each with the value before the record's last change. */
export const getFiledLastChangeByKey = get<Record<string, unknown> | null>(
  '/api/v1/FiledChange/getFiledLastChangeByKey',
)

export const formerValues = async (fcrKey: string) =>
  fcrKey ? ((await getFiledLastChangeByKey({ fcrKey })) ?? undefined) : undefined
