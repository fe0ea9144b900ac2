import type { Component } from 'vue'
import type { Task } from '../handover'

/** An approval that the flow engine has accepted. */
export interface Approved {
  file_id: string
  templatecode: string
  operationtype: string
}

/** What the area of a record kind hangs on its approval. */
export interface ApprovalPart {
  /** Stands in the approval screen with the property `task` and keeps what is entered in `task.values`. */
  part?: Component
  /** `task.step` is known by then. A part that isn't shown is neither started nor checked. */
  shown?: (task: Task) => boolean
  /** The values that the part begins with, at every visit. Until they are there, nothing can be approved. */
  start?: (task: Task) => Task['values'] | Promise<Task['values']>
  /** Why the record can't be approved yet, by "通过" or by "通过并结束". */
  check?: (task: Task) => string | undefined
  /**
   * Saves the record as its details read it, with what was entered and without the flow's data of the handler.
   * Runs before the approval goes out, which a thrown refusal (`must`) stops.
   */
  save?: (record: Record<string, any>, task: Task) => Promise<unknown>
  followUp?: (approved: Approved) => Promise<unknown>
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
