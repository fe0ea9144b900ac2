import { unsent, useUnsent } from '@/server/unsent'
import { endTask, forgetEntries } from '../handover'
import type { Upload } from '../uploads'
import { decisionNames, isConsultation, type Attempt, type DecisionKind } from './attempts'
import type { TaskRef } from './standing'

interface DecisionInput {
  opinion: string
  upload: Upload
}

/** "通过" and "通过并结束" share their input. A task may keep its id at the next step, where it begins anew. */
const subjectOf = (kind: string, { id, activity }: TaskRef) =>
  `${['approve', 'finish'].includes(kind) ? 'accept' : kind} ${id} ${activity ?? ''}`

/** What is entered for a decision, with the `choices` of its own screen. It is kept until the task is decided. */
export const useInput = <Choices extends object>(task: TaskRef, kind: DecisionKind, choices: Choices) =>
  useUnsent<DecisionInput & Choices>(subjectOf(kind, task), {
    opinion: '',
    upload: { relationID: '', files: [] },
    ...choices,
  })

/** Called once the server has accepted a decision. A consultation leaves the task open, with all other input. */
export function forgetInput({ kind, task }: Attempt) {
  const goesOn = isConsultation({ kind })
  for (const each of goesOn ? [kind] : Object.keys(decisionNames)) unsent(subjectOf(each, task)).forget()
  if (goesOn) return
  forgetEntries(task)
  endTask(task)
}
