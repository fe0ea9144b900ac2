/*
 * Opens the plan list and the patrol form with ids of the same point.
 */
import type { Trials } from '../trials'

const point = { patrolPlanId: '87002', patrolLineId: '870021' }

export default {
  'pageN/securityPatrol/patrolPlan': { query: { list: () => ({ entityID: point.patrolLineId }) } },
  'pageN/securityPatrol/patrolPage': { query: { form: () => ({ str: point }) } },
} satisfies Trials
