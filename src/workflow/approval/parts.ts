import type { Component } from 'vue'
import type { Task } from '../handover'
import type { Upload } from '../uploads'

type Row = Record<string, any>

/** An approval that the flow engine has accepted. */
export interface Approved {
  file_id: string
  templatecode: string
  operationtype: string
}

/** A call that follows an approval. It is sent once, even if the approval's response was lost. */
export interface FollowUp {
  /** The name that the user sees if it fails. */
  name: string
  /**
   * Whether this approval needs the call. It must not write anything, since it may run several times. `answered` is
   * false if the response was lost, and the approval was only recognised in the history.
   */
  due?: (approved: Approved, answered: boolean) => Promise<boolean>
  /** Whether the flow gets on without this call. The user then isn't told if it is refused or unanswered. */
  optional?: (approved: Approved) => boolean
  send: (approved: Approved) => Promise<unknown>
}

/** A record's photos that the handler may add to or take from. */
export interface RecordPhotos {
  relation: (record: Record<string, any>) => string
  /** Saves the record with just these photos. `record` is the server's current record. */
  save: (record: Record<string, any>, photos: Upload) => Promise<unknown>
}

/** What an area adds to the approval of one record kind. */
export interface ApprovalPart {
  /** A component on the approval screen. It gets the prop `task`, and hands the handler's input to `enter`. */
  part?: Component
  /** Whether the part applies, usually by `task.step`. If it doesn't, `start` and `check` aren't called either. */
  shown?: (task: Task) => boolean
  /** The names of the fields in which the handler enters something, by their members in `task.entered`. */
  names?: Row
  /** What these fields show of a record before anything is entered. By default they show its members. */
  fieldsOf?: (record: Row, task: Task) => Row
  /** What a record gets from its fields, with all that follows from them, such as totals. By default the fields. */
  valuesOf?: (fields: Row, record: Row, task: Task) => Row
  /** Reads what `check` needs. Approving waits for it; if it can't be loaded, the user may go on without this part. */
  start?: (task: Task) => Promise<unknown>
  /** What is wrong with the handler's input. He is told before it is saved. */
  fault?: (task: Task) => string | undefined
  /** What is missing for "通过" and "通过并结束". The message is shown, and stops the approval. */
  check?: (task: Task) => string | undefined
  /** Reads those values anew that others may have added to. `save` gets them in place of the earlier ones. */
  renew?: (task: Task) => Promise<Row | undefined>
  /**
   * Saves the record before the approval is sent; a failure stops the approval. `record` is the server's current record
   * with the handler's input. Only one part of a record kind may have this.
   */
  save?: (record: Row, task: Task) => Promise<unknown>
  /** What the handler takes off of these is dropped from the record even without an approval. */
  photos?: RecordPhotos
  followUp?: FollowUp
}

export type Load = () => Promise<{ default: ApprovalPart }>

const registered: { code: string | RegExp; load: Load }[] = []

/** Registers a part for a template code, or a pattern of codes. It loads when such a record is first decided on. */
export const registerApproval = (code: string | RegExp, load: Load) => void registered.push({ code, load })

export async function partsOf(templatecode: string): Promise<ApprovalPart[]> {
  const matching = registered.filter(({ code }) =>
    typeof code === 'string' ? code === templatecode : code.test(templatecode),
  )
  return Promise.all(matching.map(async ({ load }) => (await load()).default))
}

export const shownFor = (task: Task) => (part: ApprovalPart) => part.shown?.(task) ?? true
