import type { Row } from '@/records'
import { createOrUpdateConPay } from '@/server/api/contracts'
import { Refusal } from '@/server/errors'
import type { ApprovalPart } from '@/workflow/approval/parts'
import type { Task } from '@/workflow/handover'
import ConstructionProgressPay from './ConstructionProgressPay.vue'
import { faultsOf, figuresOf, formExpand, recomputed, reviewerAt, untouched } from './review'

const reviewerOf = ({ step }: Task) => reviewerAt(step?.actname)

/**
 * Somebody may have changed the payment since its figures were shown. So the totals are added up again, and the limits
 * checked again, on the payment as it is saved.
 */
function totalsOn(payment: Row, task: Task): Row {
  const reviewer = reviewerOf(task)
  if (!reviewer || !Object.keys(task.values).length) return {}
  const figures = recomputed(figuresOf(task.record, reviewer, task.kept.typed), payment, reviewer)
  const [fault] = Object.values(faultsOf(figures, payment, reviewer))
  if (fault) throw new Refusal(`支付申请已被修改，请返回详情重新核对：${fault}`)
  return formExpand(figures, payment, reviewer)
}

export default {
  part: ConstructionProgressPay,
  shown: (task) => !!reviewerOf(task),
  start: (task) => untouched(task.record, reviewerOf(task)!),
  /** Errors are set only after an input, so untouched figures never block the approval. */
  check: ({ values }) => (Object.keys(values).some((key) => key.endsWith('Error')) ? '请按要求填写' : undefined),
  save: (payment, task) => createOrUpdateConPay({ ...payment, ...totalsOn(payment, task) }),
} satisfies ApprovalPart
