import { get, post } from '@/server/request'

export const getProCpList = post('/pm/v1/ConstructionProcedure/proCp/getProCpList')
export const getProjectCpByCpId = get('/pm/v1/ConstructionProcedure/proCp/getProjectCpByCpId')
export const statisticalUserProCp = post('/pm/v1/ConstructionProcedure/proCp/statisticalUserProCp')
export const statisticalProCp = post('/pm/v1/ConstructionProcedure/proCp/statisticalProCp')

export const getProCpDtlTreeByCpId = get('/pm/v1/ConstructionProcedure/proCpDtl/getProCpDtlTreeByCpId')
export const getProCpDtlByPid = get('/pm/v1/ConstructionProcedure/proCpDtl/getProCpDtlByPid')
export const submitProcessingResults = post('/pm/v1/ConstructionProcedure/proCpDtl/submitProcessingResults')
export const getProCpDtlTemporaryListByuid = post('/pm/v1/ConstructionProcedure/proCpDtl/getProCpDtlTemporaryListByuid')
export const getAchievementsList = post('/pm/v1/ConstructionProcedure/proCpDtl/getAchievementsList')
export const getProCpDtlListByStatistics = post('/pm/v1/ConstructionProcedure/proCpDtl/getProCpDtlListByStatistics')
export const getProCpDtlComplateList = post('/pm/v1/ConstructionProcedure/proCpDtl/getProCpDtlComplateList')
export const statisticalProCpDtlByTimeFrame = post(
  '/pm/v1/ConstructionProcedure/proCpDtl/statisticalProCpDtlByTimeFrame',
)

export const getProjectCpSubtaskList = post('/pm/v1/ConstructionProcedure/rojectCpSubtask/getProjectCpSubtaskList')
export const getProjectCpSubtaskById = get('/pm/v1/ConstructionProcedure/rojectCpSubtask/getProjectCpSubtaskById')
export const createOrUpdateProjectCpSubtask = post<string>(
  '/pm/v1/ConstructionProcedure/rojectCpSubtask/createOrUpdateProjectCpSubtask',
)

export const getProCpWorkRecordList = post('/pm/v1/ConstructionProcedure/proCpWorkRecord/getProCpWorkRecordList')
export const createOrUpdateProCpWorkRecord = post<string>(
  '/pm/v1/ConstructionProcedure/proCpWorkRecord/createOrUpdateProCpWorkRecord',
)
export const deleteProCpWorkRecordById = get('/pm/v1/ConstructionProcedure/proCpWorkRecord/deleteProCpWorkRecordById')

export const getProCpExperienceList = post('/pm/v1/ConstructionProcedure/proCpExperience/getProCpExperienceList')
export const createOrUpdateProCpExperience = post<string>(
  '/pm/v1/ConstructionProcedure/proCpExperience/createOrUpdateProCpExperience',
)
export const deleteProCpExperienceById = get('/pm/v1/ConstructionProcedure/proCpExperience/deleteProCpExperienceById')

export const getProCpLibraryTreeList = post('/pm/v1/ConstructionProcedure/proCpLibrary/getProCpLibraryTreeList')

export const getProCplTemplateList = post('/pm/v1/ConstructionProcedure/proCplTemplate/getProCplTemplateList')

export const getProjectCpDtlCancelList = post('/pm/v1/ConstructionProcedure/cpDtlCancel/getProjectCpDtlCancelList')
export const getProjectCpDtlCancelById = get('/pm/v1/ConstructionProcedure/cpDtlCancel/getProjectCpDtlCancelById')
export const createOrUpdateProjectCpDtlCancel = post<string>(
  '/pm/v1/ConstructionProcedure/cpDtlCancel/createOrUpdateProjectCpDtlCancel',
)
