import { get, post } from '@/server/request'

export const getOaWorkorderList = post('/pm/OA/WorkOrder/getOaWorkorderList')
export const getOaWorkorderById = get('/pm/OA/WorkOrder/getOaWorkorderById')
export const createOrUpdateOaWorkorder = post('/pm/OA/WorkOrder/createOrUpdateOaWorkorder')

export const getOaSupervisionTaskList = post('/pm/OA/SupervisionTask/getOaSupervisionTaskList')
export const getOaSupervisionTaskByStId = get('/pm/OA/SupervisionTask/getOaSupervisionTaskByStId')
export const getOaSupervisionFeedbackList = post('/pm/OA/SupervisionFeedback/getOaSupervisionFeedbackList')
export const exportOaSupervisionTaskStatistics = post('/pm/OA/SupervisionTask/exportOaSupervisionTaskStatistics')

export const getOaNoticeList = post('/pm/OA/Notice/getOaNoticeList')
export const getOaNoticeByNid = get('/pm/OA/Notice/getOaNoticeByNid')
export const createOrUpdateOaNotice = post('/pm/OA/Notice/createOrUpdateOaNotice')

export const getOaKnowledgeBaseTree = post('/pm/OA/Knowledge/getOaKnowledgeBaseTree')
export const getOaKnowledgeBaseFileList = post('/pm/OA/KnowledgeFile/getOaKnowledgeBaseFileList')

export const getOaProblemList = post('/pm/OA/Problem/getOaProblemList')
export const getOaProblemById = get('/pm/OA/Problem/getOaProblemById')
export const getOaProblemDtlList = post('/pm/OA/ProblemDtl/getOaProblemDtlList')
export const getOaProblemFeedbackByPmdId = get('/pm/OA/ProblemFeedback/getOaProblemFeedbackByPmdId')

export const getUserDepartmentSelect = get<{ id: string; name: string }[]>(
  '/api/v1/OrganizationManage/getUserDepartmentSelect',
)
export const getUserListByMoreCondition = post('/api/v1/OrganizationManage/getUserListByMoreCondition')
