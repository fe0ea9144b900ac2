import type { Entered, Shape } from '@/server/entered'
import type { Env, Row } from '../types'

// Apart from `edited.ts`, since the areas' definitions need it long before anybody edits something.

/** A record that the handler edits on its details. `mine` is the record that they show. */
export interface Edited extends Entered {
  shape?: Shape
}

export const editedOf = ({ state }: Env): Edited | undefined => state.edited
export const isEditable = (record: Row, env: Env) => editedOf(env)?.mine === record
