/*
 * Binds the patrol endpoints to request functions; plans and records are read with GET, and
 * `patrolPageCreate` posts a new record.
 */
import { get, post } from '@/server/request'

export const page = get('/intelligentSafetyService/patrol/plan/page')
export const detail = get('/intelligentSafetyService/patrol/plan/detail')
export const pageByPatrolLineId = get('/intelligentSafetyService/patrol/record/pageByPatrolLineId')
export const patrolPageDetail = get('/intelligentSafetyService/patrol/plan/app/detail')
export const patrolPageCreate = post('/intelligentSafetyService/patrol/record/create')
