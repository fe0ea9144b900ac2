/*
 * Binds the endpoints of the three completion records, with the same trio for each: a list by
 * POST, one record by GET, and a save by POST that is typed to answer with a string.
 */
import { get, post } from '@/server/request'

export const getCompletionAcceptanceAllList = post('/pm/v1/acceptanceAll/getCompletionAcceptanceAllList')
export const getCompletionAcceptanceAllById = get('/pm/v1/acceptanceAll/getCompletionAcceptanceAllById')
export const createOrUpdateCompletionAcceptanceAll = post<string>(
  '/pm/v1/acceptanceAll/createOrUpdateCompletionAcceptanceAll',
)

/**
 * Filing and handover live under '/pm/completion/v1/', but acceptance under '/pm/v1/', so the
 * paths can't be built from one prefix.
 */
export const getCompletionFilingList = post('/pm/completion/v1/filing/getCompletionFilingList')
export const getCompletionFilingById = get('/pm/completion/v1/filing/getCompletionFilingById')
export const createOrUpdateCompletionFiling = post<string>('/pm/completion/v1/filing/createOrUpdateCompletionFiling')

export const getCompletionHandoverList = post('/pm/completion/v1/handover/getCompletionHandoverList')
export const getCompletionHandoverById = get('/pm/completion/v1/handover/getCompletionHandoverById')
export const createOrUpdateCompletionHandover = post<string>(
  '/pm/completion/v1/handover/createOrUpdateCompletionHandover',
)
