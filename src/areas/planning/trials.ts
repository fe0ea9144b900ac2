import type { Trials } from '../trials'

export default {
  'pageE/Plan/PlanFeedback': { query: { form: (report) => ({ str: { taskId: `${report.gtpId}-task` } }) } },
  'pageE/Plan/PlanBoardProject': { query: { details: () => ({ entityID: '2001' }) } },
} satisfies Trials
