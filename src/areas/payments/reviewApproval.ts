import { createOrUpdateConPay } from '@/server/api/contracts'
import type { ApprovalPart } from '@/workflow/approval/parts'
import type { Task } from '@/workflow/handover'
import ConstructionProgressPay from './ConstructionProgressPay.vue'
import { prefilled, reviewed, reviewerAt } from './review'

const reviewerOf = ({ step }: Task) => reviewerAt(step?.actname)

export default {
  part: ConstructionProgressPay,
  shown: (task) => !!reviewerOf(task),
  /** Who passes without typing makes the figures shown their own; the checks begin with the first input. */
  start(task) {
    const reviewer = reviewerOf(task)!
    return reviewed(prefilled(task.record, reviewer), task.record, reviewer)
  },
  check: ({ values }) => (Object.keys(values).some((key) => key.endsWith('Error')) ? '请按要求填写' : undefined),
  save: (payment) => createOrUpdateConPay(payment),
} satisfies ApprovalPart
