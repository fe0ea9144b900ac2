import type { Query, Screen } from '@/navigation'
import { toast } from '@/ui/feedback'
import type { CardLine } from '@/ui/CardLines.vue'
import { findTask, type Binding, type TaskKind } from '../task-table'

/** Shows the record that a task, copy or process is about. */
export async function openRecord(screen: Screen, kind: TaskKind, query: Query, binding?: Binding) {
  const found = findTask(kind, binding)
  if (!found) return toast('该页面还在开发')
  return screen.open(found.url, query)
}

/** Builds a card's lines. A third element is a state's code, and shows the value as a badge. */
export const linesOf = (lines: [label: string, value: unknown, state?: unknown][]): CardLine[] =>
  lines.map(([label, value, state]) => ({ label, value: String(value ?? ''), state }))
