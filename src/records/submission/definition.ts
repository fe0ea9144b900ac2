import type { FlowProject, Row } from '../types'

export interface SubmitDefinition {
  /** The project to send; the record's `pId` by default. With '', an empty text is sent. */
  projectid?: FlowProject
  /** The project for the next-step request, if it differs from `projectid`. */
  questionProjectid?: FlowProject
  /** The name of the empty file field in the next-step request; "file_id" by default. */
  fileKey?: 'filseId'
  /** With true, the submission sends `flowid: ''`. With 'answer', it sends the `flowid` of the next-step response. */
  flowid?: boolean | 'answer'
  /** Hides the next step and the choice of its handler. */
  hideStep?: (record: Row) => boolean
  /** Shows the step's name without a colon after it. */
  bareStep?: boolean
  /** Further members of the handler's entry in `nextuser`, such as `{ smstype: 0 }`. */
  handler?: Row
  /** Without a next step, `nextuser` is empty instead of holding one blank entry. */
  nobodyWithoutStep?: boolean
  /**
   * What is sent with a chosen candidate's `userid`: `smstype: 0` by default, `uName` if 'named', nothing if 'bare'.
   */
  candidate?: 'named' | 'bare'
  /** The opinion must be given. */
  opinion?: 'required'
  /** The title of the dialog that appears if the server refuses the next-step request. */
  refusal?: string
}
