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
  shown?: (task: Task) => boolean
  /** Why the record can't be approved yet. */
  check?: (task: Task) => string | undefined
  /** Saves the record with what was entered; runs before the approval goes out, which a refusal stops. */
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
