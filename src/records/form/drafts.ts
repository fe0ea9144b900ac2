import { uuid } from '@/phone/uuid'
import type { FileRecord } from '@/server/files'

/**
 * What the copies of one half-filled form share: a picker hands the record to a new copy, and a submission
 * that was refused after the save must go on with the saved record, whichever copy it is sent from.
 */
interface Draft {
  /** The record's id, once it has been saved. */
  savedId?: string
  /** Uploaded files by their relation, so that every copy can name them. */
  files: Map<string, FileRecord[]>
}

const drafts = new Map<string, Draft>()

export function draftOf(token: string): Draft {
  let draft = drafts.get(token)
  if (!draft) drafts.set(token, (draft = { files: new Map() }))
  return draft
}

export const newDraft = () => uuid()
export const endDraft = (token: string) => void drafts.delete(token)
