import { computed, ref, watch } from 'vue'
import { onShow, useScreen } from '@/navigation'
import { Cancelled, NoAnswer, Refusal } from '@/server/errors'
import { confirmed } from '@/ui/confirmed'
import { whileLoading } from '@/ui/feedback'
import { openApproval, takeUp, type OpenTask, type Source } from '@/workflow/handover'
import { labelOf } from '../cells'
import type { AskedEnv } from '../env'
import type { Row } from '../types'
import type { DetailsDefinition } from './definition'
import { nextStepQuestion } from './nextSteps'
import { isRecord, type useDetails } from './useDetails'

/** Imported at the first press, since most details are only read and never need it. */
const guard = () => import('@/workflow/approval/guard')

/** The "去审批" button, which leads from a record's details to the approval of its task. */
export function useApproval(details: DetailsDefinition, env: AskedEnv, reads: ReturnType<typeof useDetails>) {
  const screen = useScreen()
  const { id, record, shown, history } = reads
  const decidable = computed(() => !!details.task && !!env.query.todo && isRecord(record.value))
  const busy = ref(false)
  let task: OpenTask | undefined
  let source: Source
  let failedBefore = false

  // The loaded record is copied at once, since some details let the handler edit it in place.
  const noteRead = (read?: Row) => (source = { read: reads.fetchRecord, seen: JSON.parse(JSON.stringify(read ?? {})) })
  if (env.query.todo) watch(() => record.value, noteRead, { flush: 'sync' })

  // Reloads on return if the approval screen has saved the record, or found that it changed.
  onShow(() => task?.source === source && source?.outdated && reads.read())

  /** A save that fails again and again must not keep the handler from sending the record back. */
  async function save(task: OpenTask, entered: Row, send: (record: Row) => Promise<unknown>) {
    try {
      await (await guard()).saveForTask(task, entered, send, screen)
      return true
    } catch (error) {
      if (!(error instanceof Refusal || error instanceof NoAnswer)) throw error
      const first = !failedBefore
      failedBefore = true
      if (first) throw error
      const message = `${error.message}\n未保存时不能通过，但可以拒绝或发起沟通。`
      if (!(await confirmed({ message, confirmButtonText: '仍然继续', cancelButtonText: '暂不继续' }, screen)))
        throw new Cancelled()
      task.barred = '填写的内容未能保存，不能通过'
      return false
    }
  }

  async function handOver(task: OpenTask, read: Row) {
    const { beforeApprove, task: definition } = details
    if ((await beforeApprove?.(read, (entered, send) => save(task, entered, send), env)) === false) return
    const question = nextStepQuestion(definition!, read, id, env)
    const condition = definition!.condition ? JSON.stringify(definition!.condition(shown.value!)) : question.condition
    await openApproval(screen, task, { ...question, condition, taskid: task.id })
  }

  async function approve() {
    if (busy.value) return
    busy.value = true
    try {
      if (record.waiting || record.problem) await whileLoading('加载中...', reads.read)
      if (screen.closed || !(await reads.shownWhole()) || screen.closed) return
      const name = labelOf(details.task!.taskname, record.value!, env)
      task = takeUp({ id: env.query.taskID ?? '', name, recordId: id, history: history.value, source })
      await handOver(task, record.value!)
    } catch (error) {
      const { leaveIfOver, LookAgain } = await guard()
      if (error instanceof LookAgain) await reads.read()
      else await leaveIfOver(error, screen, 1)
    } finally {
      busy.value = false
    }
  }

  return { decidable, busy, approve }
}
