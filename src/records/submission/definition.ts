import type { FlowProject, Row } from '../types'

export interface SubmitDefinition {
  /** Default "pId"; an empty text is sent as it is. */
  projectid?: FlowProject
  /** The same in the next-step question, where it differs. */
  questionProjectid?: FlowProject
  /** Name of the empty file field in the next-step question, where it isn't "file_id". */
  fileKey?: 'filseId'
  /** The submission carries an empty `flowid`, or that of the next-step answer. */
  flowid?: boolean | 'answer'
  /** Neither the next step nor its handler is shown. */
  hideStep?: (record: Row) => boolean
  /** The step's name stands without its colon. */
  bareStep?: boolean
  /** Members that the handler's entry has before one is chosen. */
  handler?: Row
  /** Without a next step the list of handlers is empty, instead of holding one blank entry. */
  nobodyWithoutStep?: boolean
  /** A candidate of the step goes with its name, or with the id alone, instead of with smstype 0. */
  candidate?: 'named' | 'bare'
  /** The opinion must be given. */
  opinion?: 'required'
  /** Stands above the server's reason when the next step is refused. */
  refusal?: string
}
