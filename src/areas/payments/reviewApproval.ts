import { createOrUpdateConPay } from '@/server/api/contracts'
import type { ApprovalPart } from '@/workflow/approval/parts'
import type { Task } from '@/workflow/handover'
import ConstructionProgressPay from './ConstructionProgressPay.vue'
import { reviewerAt, untouched } from './review'

const reviewerOf = ({ step }: Task) => reviewerAt(step?.actname)

export default {
  part: ConstructionProgressPay,
  shown: (task) => !!reviewerOf(task),
  start: (task) => untouched(task.record, reviewerOf(task)!),
  /** Errors are set only after an input, so untouched figures never block the approval. */
  check: ({ values }) => (Object.keys(values).some((key) => key.endsWith('Error')) ? '请按要求填写' : undefined),
  save: (payment) => createOrUpdateConPay(payment),
} satisfies ApprovalPart
