import type { Component } from 'vue'
import type { Task } from '../handover'

/** An approval that the flow engine has accepted. */
export interface Approved {
  file_id: string
  templatecode: string
  operationtype: string
}

/** A call that follows an approval. It goes out once, also when the approval's answer was lost. */
export interface FollowUp {
  /** What the user is told it is called, should it fail. */
  name: string
  /** Whether this approval needs it. It may only read, since it can be asked several times. */
  due?: (approved: Approved) => Promise<boolean>
  send: (approved: Approved) => Promise<unknown>
}

/** What the area of a record kind hangs on its approval. */
export interface ApprovalPart {
  /** Stands in the approval screen with the property `task` and keeps what is entered in `task.values`. */
  part?: Component
  /** `task.step` is known by then. A part that isn't shown is neither started nor checked. */
  shown?: (task: Task) => boolean
  /** The values that the part begins with, unless something was entered at an earlier visit. Until they are there, nothing can be approved. */
  start?: (task: Task) => Task['values'] | Promise<Task['values']>
  /** Why the record can't be approved yet, by "通过" or by "通过并结束". */
  check?: (task: Task) => string | undefined
  /**
   * Saves the record, which is read anew once the task is seen to be open, together with what was entered.
   * Runs before the approval goes out, and a failure stops that.
   */
  save?: (record: Record<string, any>, task: Task) => Promise<unknown>
  followUp?: FollowUp
}

export type Load = () => Promise<{ default: ApprovalPart }>

const registered: { code: string | RegExp; load: Load }[] = []

/** A template code, or a pattern for several; the part loads when such a record is first decided on. */
export const registerApproval = (code: string | RegExp, load: Load) => void registered.push({ code, load })

export async function partsOf(templatecode: string): Promise<ApprovalPart[]> {
  const matching = registered.filter(({ code }) =>
    typeof code === 'string' ? code === templatecode : code.test(templatecode),
  )
  return Promise.all(matching.map(async ({ load }) => (await load()).default))
}

export const shownFor = (task: Task) => (part: ApprovalPart) => part.shown?.(task) ?? true
