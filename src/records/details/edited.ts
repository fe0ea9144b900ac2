import { alike, merge, type Described } from '@/server/merge'
import { readBefore, type Overlay } from '@/workflow/approval/overlay'
import type { Env, Row } from '../types'

/** A record that the handler edits on its details, and the same as he read it. */
export interface Edited {
  record: Row
  read: Row
  /** The record as he last sent it. It may have arrived even if the answer was lost. */
  sent?: Row
}

const copyOf = (record: Row): Row => JSON.parse(JSON.stringify(record))

export const editedOf = ({ state }: Env): Edited | undefined => state.edited
export const isEditable = (record: Row, env: Env) => editedOf(env)?.record === record

export function isUnsaved(env: Env) {
  const edited = editedOf(env)
  return !!edited && !alike(edited.record, edited.read)
}

export const noteSent = (edited: Edited, sent: Row) => void (edited.sent = copyOf(sent))
export const noteSaved = (edited: Edited) => void (edited.read = copyOf(edited.record))

/** What the handler has edited, for a save. The record that he sees stays as it is until it is loaded again. */
export function overlayOf({ record, read, sent = {} }: Edited, describe: Described): Overlay {
  let [before, mine] = [read, record]
  return {
    sidesOn: (now) => ({ read: readBefore(before, sent, now), mine, now }),
    saved: (merged) => merged,
    describe,
    take: (merged, now) => void ([before, mine] = [now, merged]),
  }
}

/** Lets the handler edit a record on its details. It keeps what he had entered before it was loaded again. */
export function openForEditing(record: Row, env: Env) {
  const before = editedOf(env)
  const edited: Edited = { record, read: copyOf(record), sent: before?.sent }
  if (before) {
    const { record: merged, clashes } = merge({ read: before.read, mine: before.record, now: edited.read })
    Object.assign(record, merged)
    // What both have changed is asked about when it is saved.
    for (const { path } of clashes) edited.read[path[0]!] = before.read[path[0]!]
  }
  env.state.edited = edited
}
