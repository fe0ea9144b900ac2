/*
 * Binds the two services behind the expert screens, one for the experts and one for the records of
 * their selection. Lookups by id and the deletion are gets, while lists and saves are posts. Both
 * saves are typed to give a string.
 */
import { get, post } from '@/server/request'

export const getSecExpertList = post('/pm/v1/secExpert/getSecExpertList')
export const getSecExpertById = get('/pm/v1/secExpert/getSecExpertById')
export const createOrUpdateSecExpert = post<string>('/pm/v1/secExpert/createOrUpdateSecExpert')

export const getSecSelectionRecordList = post('/pm/v1/selectionRecord/getSecSelectionRecordList')
export const getSecSelectionRecordById = get('/pm/v1/selectionRecord/getSecSelectionRecordById')
export const deleteSecSelectionRecordById = get('/pm/v1/selectionRecord/deleteSecSelectionRecordById')
export const createOrUpdateSecSelectionRecord = post<string>('/pm/v1/selectionRecord/createOrUpdateSecSelectionRecord')

// The platform offers this one too; no screen calls it.
export const getFileCountByRelationIds = post('/fileServer/fileRecord/getFileCountByRelationIds')
