import { ref, toRefs } from 'vue'
import { onBack, useScreen } from '@/navigation'
import { toast } from '@/ui/feedback'
import { endTask, isConsulted, type Task } from '../handover'
import { conclude } from './aftermath'
import { unansweredOf, type DecisionKind } from './attempts'
import { decide, type Decision } from './decisions'
import { leaveIfOver, LookAgain, noticeEnd } from './guard'
import { useInput } from './input'

/** How many screens to close. The stack is: to-do list, details, approval screen, decision screen. */
const toDetails = 2
const toList = 3

const noticeOf = (kind: DecisionKind, message = '提交成功') =>
  kind === 'consult' ? '' : kind === 'endConsult' ? message : '提交成功'

/**
 * What all decision screens share: the opinion, the files, the lock against a second press, and the way back. The
 * screen's own `choices`, given as they begin, are kept with the opinion and the files.
 */
export function useDecision<Choices extends object = object>(task: Task, kind: DecisionKind, choices = {} as Choices) {
  const screen = useScreen()
  const input = toRefs(useInput(task, kind, choices))
  const { opinion, upload } = input
  const busy = ref(false)
  const unanswered = ref(unansweredOf(task.id).length > 0)

  let taken = false
  // The screens below would show a task that is decided as open, or a record as it was before others have changed it.
  onBack(() => {
    const depth = taken ? toList : task.showsOld ? toDetails : 0
    if (depth) screen.back(depth)
    return depth > 0
  })

  async function carryOut(decision: Decision) {
    const { attempt, message } = await decide(task, decision, upload.value, screen)
    taken = true
    unanswered.value = false
    toast.success(noticeOf(kind, message))
    const shown = screen.pause(1000)
    await conclude(attempt)
    // For somebody who was only asked for an opinion, this ends the task too, and its row has to leave the list.
    if (kind === 'endConsult') isConsulted(task) ? endTask(task) : void noticeEnd(task).catch(() => {})
    await shown
    screen.back(toList)
  }

  async function submit(decisionOf: (opinion: string) => Decision | Promise<Decision>, objection?: string) {
    if (busy.value) return
    const fault = opinion.value.trim() ? objection : '意见不能为空!'
    if (fault) return toast.fail(fault)
    busy.value = true
    try {
      await carryOut(await decisionOf(opinion.value))
    } catch (error) {
      if (error instanceof LookAgain) screen.back(toDetails)
      else await leaveIfOver(error, screen, toList)
    } finally {
      unanswered.value = unansweredOf(task.id).length > 0
      busy.value = false
    }
  }

  return { ...input, busy, unanswered, submit }
}
