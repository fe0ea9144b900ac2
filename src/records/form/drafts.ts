import type { Screen } from '@/navigation'
import { uuid } from '@/phone/uuid'
import type { filetemplate } from '@/server/api/flow'
import type { FileRecord } from '@/server/files'

/**
 * The state that all copies of one form share. A picker screen opens a new copy of the form, and whichever copy is
 * submitted must know if the record has been saved already, or it would create a second one.
 */
interface Draft {
  /** The record's id, once it has been saved. */
  savedId?: string
  /** The JSON of the last successful save, so that an unchanged record isn't saved again. */
  savedText?: string
  /** A new record was sent, but no id came back. The server may have saved it. */
  inDoubt?: boolean
  /** Set if a submission got no response and so may have taken effect. It is the question to ask before resending. */
  submittedInDoubt?: string
  /** The screen that the form began on, with its query. */
  first?: Screen
  template?: filetemplate
  /** The uploaded files by relation id, so that every copy can show their names. */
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
