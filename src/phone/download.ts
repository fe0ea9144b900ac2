/** A downloaded file: in the phone's cache, or in a browser's memory. */
export interface TemporaryFile {
  name: string
  /** Lower-case ending of the name. */
  type: string
  /** Path on the phone, address of the blob in a browser. */
  path: string
}

/** No refusal is longer, so that only small files are looked into. */
export const longestRefusal = 4000

/** The file service may answer a refusal as a record, with the status of a success. */
export function isRefusal(text: string): boolean {
  try {
    return JSON.parse(text)?.success === false
  } catch {
    return false
  }
}
