import { post } from '@/server/request'

export const getProjectStreamlineList = post('/pm/v1/project/getProjectStreamlineList')
export const getAllPreProject = post('/pm/v1/project/getAllPreProject')
export const statisticalProCpAndDtl = post<Record<string, number>>(
  '/pm/v1/ConstructionProcedure/proCpDtl/statisticalProCpAndDtl',
)
