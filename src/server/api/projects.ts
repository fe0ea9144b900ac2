import { post } from '@/server/request'

export const getProjectList = post('/pm/v1/project/getProjectList')
export const getProjectByPid = post('/pm/v1/project/getProjectByPid')
export const getProjectStreamlineList = post('/pm/v1/project/getProjectStreamlineList')
export const getAllPreProject = post('/pm/v1/project/getAllPreProject')
export const statisticalProCpAndDtl = post<Record<string, number>>(
  '/pm/v1/ConstructionProcedure/proCpDtl/statisticalProCpAndDtl',
)
