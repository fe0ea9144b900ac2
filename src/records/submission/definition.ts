import type { FlowProject, Row } from '../types'

export interface SubmitDefinition {
  /** Default "pId"; an empty text is sent as it is. */
  projectid?: FlowProject
  /** The same in the next-step question, where it differs. */
  questionProjectid?: FlowProject
  /** Members that the question has otherwise; undefined leaves one out. */
  question?: (record: Row) => Row
  /** The same for the submission. */
  submission?: (record: Row) => Row
  /** Name of the empty file field in the next-step question. */
  fileKey?: 'file_id' | 'filseId'
  /** The submission carries an empty `flowid`, or that of the next-step answer. */
  flowid?: boolean | 'answer'
  /** Neither the next step nor its handler is shown. */
  hideStep?: (record: Row) => boolean
  /** The step's name stands without its colon. */
  bareStep?: boolean
  /** Members that the handler's entry has before one is chosen. */
  handler?: Row
  /** A candidate of the step is sent by name ("uName") instead of with smstype 0. */
  named?: boolean
  /** What such a candidate is sent with besides the id, where it is neither. */
  candidate?: Row
  /** Message that asks for the opinion. */
  opinion?: string
  /** Stands above the server's reason when the next step is refused. */
  refusal?: string
}
