import type { Trials } from '../trials'

export default {
  'pageN/securityPatrol/patrolPage': { elsewhere: { form: 'tests/patrol.test.ts' } },
} satisfies Trials
