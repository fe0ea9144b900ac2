import { reactive } from 'vue'
import { top } from '@/navigation/stack'
import { alike, isLines, same } from '@/server/alike'
import { copyOf, justRead, renewed, type Described, type Entered, type Shape } from '@/server/entered'
import { unsent } from '@/server/unsent'
import type { Overlay } from '@/workflow/approval/overlay'
import type { Env, Row } from '../types'
import { editedOf, isEditable, type Edited } from './editable'

export function isUnsaved(env: Env) {
  const edited = editedOf(env)
  return !!edited && !alike(edited.mine, edited.held)
}

const countOf = (value: unknown) => (isLines(value) ? value.length : 0)

/** Changes a record line by line, since the fields hold the lines with which they were drawn. */
function update(drawn: Row, now: Row) {
  // Another line may stand in its place now, which has no id yet.
  for (const member in drawn) if (!(member in now)) delete drawn[member]
  for (const [member, value] of Object.entries(now)) {
    const held = drawn[member]
    if (countOf(value) && countOf(value) === countOf(held))
      value.forEach((line: Row, index: number) => update(held[index], line))
    else if (!alike(value, held)) drawn[member] = value
  }
}

function take(edited: Edited, { mine, ...known }: Entered) {
  Object.assign(edited, known)
  update(reactive(edited.mine), mine)
}

/** What the handler has edited, for a save. */
export const overlayOf = (edited: Edited, describe: Described): Overlay => ({
  shape: edited.shape,
  on: (now) => ({ entered: edited, now }),
  saved: (merged) => merged,
  describe,
  take: (entered) => take(edited, entered),
})

/** Takes over a record that was read again. What the handler has edited stays. */
export const takeOver = (read: Row, edited: Edited) => take(edited, renewed(edited, copyOf(read), edited.shape))

/** Whether the details will show the same after `takeOver`. The fields then stay as they are drawn. */
export function staysWith(read: Row, edited: Edited, texts: (record: Row) => unknown): boolean {
  const { mine } = renewed(edited, copyOf(read), edited.shape)
  const hasAsMany = (member: string) => countOf(mine[member]) === countOf(edited.mine[member])
  return Object.keys(mine).every(hasAsMany) && same(texts(mine), texts(edited.mine))
}

const keptOf = ({ query }: Env) => unsent<Edited>(`edited ${query.taskID}`)

/** Lets the handler edit a record on its details, with what he had entered before it was loaded again or the app ended. */
export function openForEditing(record: Row, env: Env, shape?: Shape) {
  if (isEditable(record, env)) return
  const kept = keptOf(env)
  const before = editedOf(env) ?? kept.read()
  kept.forget()
  const now = copyOf(record)
  const edited = before ? renewed(before, now, shape) : { ...justRead(now), mine: record }
  env.state.edited = { ...edited, mine: Object.assign(record, edited.mine), shape }
}

/** Keeps the edits on the phone while nobody sees them, since the system may end the app then. Gives a way to stop. */
export function keepWhileHidden(env: Env) {
  const kept = keptOf(env)
  const keep = (isLeft: boolean) => (isLeft && isUnsaved(env) ? kept.keep(editedOf(env)!) : kept.forget())
  const turn = () => keep(document.hidden)
  document.addEventListener('visibilitychange', turn)
  return () => {
    document.removeEventListener('visibilitychange', turn)
    // A session that can't be renewed closes all screens, which is no way of leaving them.
    keep(top.value?.path === 'pages/Login/index')
  }
}
