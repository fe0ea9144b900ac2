/*
 * Turns the server's paths for risk warnings into request functions: one for the warnings
 * themselves, the others for the figures behind the summaries.
 */
import { post } from '@/server/request'

export const getRiskWarnList = post('/pm/v1/riskWarn/getRiskWarnList')

// The server's path really has "iskWarn", without the "r".
export const getRiskWarnAnnualQueryCount = post('/pm/riskWarn/v1/iskWarnAnnualQuery/getRiskWarnAnnualQueryCount')
export const getKeyIndicatorQuery = post('/pm/riskWarn/v1/keyIndicatorQuery/getKeyIndicatorQuery')
export const getDepartmentTaskQueryCount = post('/pm/riskWarn/v1/departmentTaskQuery/getDepartmentTaskQueryCount')
