import type { Screen } from '@/navigation'
import { uuid } from '@/phone/uuid'
import type { filetemplate } from '@/server/api/flow'
import type { FileRecord } from '@/server/files'

/**
 * What the copies of one half-filled form share: a picker hands the record to a new copy, and a submission
 * that was refused after the save must go on with the saved record, whichever copy it is sent from.
 */
interface Draft {
  /** The record's id, once it has been saved. */
  savedId?: string
  /** The record as the server is known to hold it. */
  savedText?: string
  /** A new record was sent, and no answer named its id: it may have arrived. */
  inDoubt?: boolean
  /** A submission was sent and not answered, so the record may be in its flow or approved. Holds what the user is asked. */
  submittedInDoubt?: string
  /** The screen that the form began on, with its query. */
  first?: Screen
  template?: filetemplate
  /** Uploaded files by their relation, so that every copy can name them. */
  files: Map<string, FileRecord[]>
}

const drafts = new Map<string, Draft>()

export function draftOf(token: string): Draft {
  let draft = drafts.get(token)
  if (!draft) drafts.set(token, (draft = { files: new Map() }))
  return draft
}

export function newDraft(first: Screen): string {
  const token = uuid()
  draftOf(token).first = first
  first.on('close', () => endDraft(token))
  return token
}

const endDraft = (token: string) => void drafts.delete(token)
