import { get, post } from '@/server/request'

export const getCompletionAcceptanceList = post('/pm/v1/acceptance/getCompletionAcceptanceList')
export const getCompletionAcceptanceById = get('/pm/v1/acceptance/getCompletionAcceptanceById')
export const createOrUpdateCompletionAcceptance = post('/pm/v1/acceptance/createOrUpdateCompletionAcceptance')
