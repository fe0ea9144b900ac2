// What the two ways of uploading a form have in common.

export interface Transfer {
  headers: Record<string, string>
  /** Called with the fraction that has been sent, from 0 to 1. */
  progress: (share: number) => void
  signal: AbortSignal
}

export interface UploadAnswer {
  status: number
  data: any
}

/** Nothing was sent, for a reason that the user can remove. The message says which. */
export class Unsendable extends Error {}

/** After the last progress, the phone may still have data to send, and the server has to store the file. */
export const longestSilence = 180_000
