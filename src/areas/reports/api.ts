/*
 * Turns the server's paths for reports into request functions. `workReport` uses the first three
 * to load a list, load one record and save.
 */
import { get, post } from '@/server/request'

export const getOaWorkReportList = post('/pm/OA/WorkReport/getOaWorkReportList')
export const getOaWorkReportById = get('/pm/OA/WorkReport/getOaWorkReportById')
export const createOrUpdateOaWorkReport = post<string>('/pm/OA/WorkReport/createOrUpdateOaWorkReport')

export const getProMonthlyReport = post('/pm/v1/project/getProMonthlyReport')
export const getProjectInvStatistics = post('/pm/v1/project/getProjectInvStatistics')
