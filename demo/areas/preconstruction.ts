import type { Answers } from '../answers'

export default {
  /** The client tells of every approved step and reads no answer; the flow has moved the record already. */
  'POST /pm/v1/projectRegister/approvalPreProjectRegister': () => null,
} satisfies Answers
