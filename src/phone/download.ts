/** A downloaded file: in the phone's cache, or in a browser's memory. */
export interface TemporaryFile {
  name: string
  /** The file's extension, in lower case. */
  type: string
  /** Path on the phone, address of the blob in a browser. */
  path: string
}

/** A refusal is never longer than this many bytes, so larger downloads needn't be checked with `isRefusal`. */
export const longestRefusal = 4000

/** The file service may refuse a download with HTTP status 200 and the JSON body `{ "success": false }`. */
export function isRefusal(text: string): boolean {
  try {
    return JSON.parse(text)?.success === false
  } catch {
    return false
  }
}
