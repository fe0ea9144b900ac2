/*
 * Binds the area's server calls to their paths, building every request function once, when the
 * module loads. Lists and saves go out through `post`, while reading one record by id goes through
 * `get`. `applications.ts` hands its calls to `application` as a tuple in the order list, by id,
 * save. All three have the type `Api` there, so the compiler would not notice two swapped entries.
 */
import { get, post } from '@/server/request'

export const getConConstructionOrgDesignList = post('/pm/v1/conCOD/getConConstructionOrgDesignList')
export const getConConstructionOrgDesignById = get('/pm/v1/conCOD/getConConstructionOrgDesignById')
export const createOrUpdateConConstructionOrgDesign = post('/pm/v1/conCOD/createOrUpdateConConstructionOrgDesign')

export const getConStartApplyList = post('/pm/v1/conStartApply/getConStartApplyList')
export const getConStartApplyById = get('/pm/v1/conStartApply/getConStartApplyById')
export const createOrUpdateConStartApply = post('/pm/v1/conStartApply/createOrUpdateConStartApply')

export const getConExamineList = post('/pm/v1/conExamine/getConExamineList')
export const getConExamineById = get('/pm/v1/conExamine/getConExamineById')
export const createOrUpdateConExamine = post('/pm/v1/conExamine/createOrUpdateConExamine')

export const getConDelayList = post('/pm/v1/conDelay/getConDelayList')
export const getConDelayById = get('/pm/v1/conDelay/getConDelayById')
export const createOrUpdateConDelay = post('/pm/v1/conDelay/createOrUpdateConDelay')

export const getConCompleteList = post('/pm/v1/conComplete/getConCompleteList')
export const getConCompleteById = get('/pm/v1/conComplete/getConCompleteById')
export const createOrUpdateConComplete = post('/pm/v1/conComplete/createOrUpdateConComplete')
