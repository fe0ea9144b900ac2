import { screensOfArea } from '@/records'
import { AuditBudget } from './AuditBudget'
import { AuditFollow } from './AuditFollow'
import { AuditSettlement } from './AuditSettlement'

export const families = [AuditBudget, AuditSettlement, AuditFollow]
export const screens = screensOfArea(families)
