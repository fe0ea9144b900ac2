import { post } from '@/server/request'

export const getProMonthlyReport = post('/pm/v1/project/getProMonthlyReport')
export const getProjectInvStatistics = post('/pm/v1/project/getProjectInvStatistics')
