import { get, post } from '@/server/request'

// The double slash is part of the server's paths.
export const getAuditBudgetList = post('/pm/audit/v1//budget/getAuditBudgetList')
export const getAuditBudgetById = get('/pm/audit/v1//budget/getAuditBudgetById')

export const getAuditSettlementList = post('/pm/audit/v1//settlement/getAuditSettlementList')
export const getAuditSettlementById = get('/pm/audit/v1//settlement/getAuditSettlementById')
