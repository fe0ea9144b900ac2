import { get, post } from '@/server/request'

// Endpoints that several areas share.
export const getQsRecordList = post('/pm/safety/v1/qsRecord/getQsRecordList')
export const getPeGradeRuleList = post('/pm/v1/peGradeRule/getPeGradeRuleList')

/** Gives the values that a record's fields had before its last change, by field name. */
export const getFiledLastChangeByKey = get<Record<string, unknown> | null>(
  '/api/v1/FiledChange/getFiledLastChangeByKey',
)

export const formerValues = async (fcrKey: string) =>
  fcrKey ? ((await getFiledLastChangeByKey({ fcrKey })) ?? undefined) : undefined
