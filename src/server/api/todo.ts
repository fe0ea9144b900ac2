import { post } from '@/server/request'

export const taskList = post('/pm/v1/todoCenter/getUserTaskList')
export const processList = post('/pm/v1/todoCenter/getUserTaskProcessList')
export const getFileList = post('/api/v1/FlowManage/getFileList')
export const getUserCarbonCopyList = post('/pm/v1/todoCenter/getUserCarbonCopyList')
export const CctransactionRead = post('/tvbpm/v1/flow/CctransactionRead')
export const Cctransaction = post<string>('/tvbpm/v1/flow/Cctransaction')
