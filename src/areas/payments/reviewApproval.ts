/*
 * Connects the review of a progress payment to the approval screen. The name of the current step
 * picks the reviewer, and at a step without one the part is hidden, adds no values and raises no
 * fault. `task.entered` then separates two paths: typed figures are recomputed and checked against
 * their limits, while untouched ones are written as prefilled or left out if doubtful. The check
 * runs on the record on screen and again on the payment about to be saved.
 */
import type { Row } from '@/records'
import { createOrUpdateConPay } from '@/server/api/contracts'
import { Refusal } from '@/server/errors'
import type { ApprovalPart } from '@/workflow/approval/parts'
import type { Task } from '@/workflow/handover'
import ConstructionProgressPay from './ConstructionProgressPay.vue'
import {
  amounts,
  doubtAbout,
  faultsOf,
  figuresOf,
  order,
  prefilled,
  recomputed,
  reviewed,
  reviewerAt,
  untouched,
  type Figures,
} from './review'

const reviewerOf = ({ step }: Task) => reviewerAt(step?.actname)

/** Untouched figures never block the approval, unless they can't be saved any more, and nothing on the screen says so. */
function faultOn(payment: Row, task: Task): string | undefined {
  const reviewer = reviewerOf(task)
  if (!reviewer) return
  const doubtOn = (shown: Row) => doubtAbout(figuresOf(shown, reviewer), shown, reviewer)
  // A doubt that was already there on the screen lets the approval through, because `untouched`
  // then writes no figures. Only a doubt that is new in `payment` counts, so `fault`, which passes
  // the same record twice, never reports one here.
  if (!task.entered) return doubtOn(task.record) ? undefined : doubtOn(payment)
  return Object.values(faultsOf(figuresOf(payment, reviewer, task.entered.mine), payment, reviewer))[0]
}

export default {
  part: ConstructionProgressPay,
  shown: (task) => !!reviewerOf(task),
  names: Object.fromEntries(order.map((amount) => [amount, amounts[amount].label])),
  fieldsOf(payment, task) {
    const reviewer = reviewerOf(task)
    return reviewer ? prefilled(payment, reviewer) : {}
  },
  valuesOf(figures, payment, task) {
    const reviewer = reviewerOf(task)
    if (!reviewer) return {}
    if (!task.entered) return untouched(payment, reviewer)
    return reviewed(recomputed(figures as Figures, payment, reviewer), payment, reviewer)
  },
  fault: (task) => faultOn(task.record, task) && '请按要求填写',
  /** Since its figures were shown, somebody may have changed the payment, and with it their limits. */
  save(payment, task) {
    const fault = faultOn(payment, task)
    if (fault) throw new Refusal(`支付申请已被修改，请返回详情重新核对：${fault}`)
    return createOrUpdateConPay(payment)
  },
} satisfies ApprovalPart
