import { get, post } from '@/server/request'

export const getProjectNameUsedBeforeListById = get('/pm/v1/proChangeName/getProjectNameUsedBeforeListById')

export const getPreProjectChange = post('/pm/v1/projectChange/getPreProjectChange')
export const getPreProjectChangeById = get('/pm/v1/projectChange/getPreProjectChangeById')

export const getPreProjectChangeNameByPage = post('/pm/v1/proChangeName/getPreProjectChangeNameByPage')
export const getPreProjectChangeNameById = get('/pm/v1/proChangeName/getPreProjectChangeNameById')
export const CreateOrUpdateProChangeName = post<string>('/pm/v1/proChangeName/CreateOrUpdateProChangeName')

export const getPreProjectAmtSum = post<Record<string, number>>('/pm/v1/project/getPreProjectAmtSum')
