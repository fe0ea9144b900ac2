import { get, post } from '@/server/request'

// The server knows these paths with the doubled slash.
export const getAuditBudgetList = post('/pm/audit/v1//budget/getAuditBudgetList')
export const getAuditBudgetById = get('/pm/audit/v1//budget/getAuditBudgetById')

export const getAuditSettlementList = post('/pm/audit/v1//settlement/getAuditSettlementList')
export const getAuditSettlementById = get('/pm/audit/v1//settlement/getAuditSettlementById')
