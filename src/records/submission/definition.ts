import type { FlowProject, Row } from '../types'

export interface SubmitDefinition {
  /** Default "pId"; an empty text is sent as it is. */
  projectid?: FlowProject
  /** Name of the empty file field in the next-step question. */
  fileKey?: 'file_id' | 'filseId'
  /** The submission carries an empty `flowid`. */
  flowid?: boolean
  /** Members that the handler's entry has before one is chosen. */
  handler?: Row
  /** A candidate of the step is sent by name ("uName") instead of with smstype 0. */
  named?: boolean
  /** Message that asks for the opinion. */
  opinion?: string
}
