import { computed, onBeforeUnmount, ref } from 'vue'
import { onBack, onShow, useScreen } from '@/navigation'
import { Cancelled, NoAnswer, Refusal } from '@/server/errors'
import { saved, sending } from '@/server/entered'
import { unlessArrived } from '@/server/unsent'
import { confirmed, stays } from '@/ui/confirmed'
import { toast, whileLoading } from '@/ui/feedback'
import type { Overlay } from '@/workflow/approval/overlay'
import { openApproval, takeUp, type OpenTask } from '@/workflow/handover'
import { labelOf } from '../cells'
import type { AskedEnv } from '../env'
import type { Row } from '../types'
import type { DetailsDefinition, SaveForTask } from './definition'
import { editedOf } from './editable'
import { isUnsaved, keepWhileHidden, overlayOf } from './edited'
import { nextStepQuestion } from './nextSteps'
import { describedBy } from './texts'
import { isRecord, type useDetails } from './useDetails'

/** Imported at the first press, since most details are only read and never need it. */
const guard = () => import('@/workflow/approval/guard')

/** The "去审批" button, which leads from a record's details to the approval of its task. */
export function useApproval(details: DetailsDefinition, env: AskedEnv, reads: ReturnType<typeof useDetails>) {
  const screen = useScreen()
  const { id, record, history, reader } = reads
  const decidable = computed(() => !!details.task && !!env.query.todo && isRecord(record.value))
  const busy = ref(false)
  let task: OpenTask | undefined
  let failedBefore = false
  let presses = 0

  if (env.query.todo) {
    onBeforeUnmount(keepWhileHidden(env))
    onBack(() => {
      if (!isUnsaved(env)) return false
      // What a press still waits for is given up, whatever he answers.
      presses++
      busy.value = false
      return stays(screen, '离开后，修改的内容不会保存。', '继续修改')
    })
  }

  // Reloads on return if the approval has saved the record or found it changed, or if somebody may have filled in by now
  // what was missing for it.
  onShow(() => task && task.reading === reads.reading() && (!task.reading.asLoaded() || task.barred) && reads.read())

  /**
   * Gives the saved record. A save that fails again and again must not keep the handler from sending the record back, so
   * it then gives nothing.
   */
  async function save(
    task: OpenTask,
    send: (record: Row) => Promise<unknown>,
    isOver: () => boolean,
  ): Promise<Row | undefined> {
    const edited = editedOf(env)!
    try {
      const given = overlayOf(edited, describedBy(details.pieces, reader))
      const take: Overlay['take'] = (entered) => {
        given.take(entered)
        // The pieces hold the lines that they were drawn with.
        reads.turn.value++
      }
      async function sendIt(whole: Row) {
        const { lost } = edited
        Object.assign(edited, sending(edited, edited.mine))
        return send(whole).catch(unlessArrived(() => (edited.lost = lost)))
      }
      const record = await (await guard()).saveForTask(task, { ...given, take }, sendIt, screen, isOver)
      Object.assign(edited, saved(edited))
      failedBefore = false
      return record
    } catch (error) {
      if (!(error instanceof Refusal || error instanceof NoAnswer)) throw error
      const first = !failedBefore
      failedBefore = true
      if (first) throw error
      const message = `${error.message}\n未保存时不能通过，但可以拒绝或发起沟通。`
      if (!(await confirmed({ message, confirmButtonText: '仍然继续', cancelButtonText: '暂不继续' }, screen)))
        throw new Cancelled()
      task.barred = { reason: '填写的内容未能保存，不能通过' }
      return undefined
    }
  }

  async function handOver(task: OpenTask, read: Row, isOver: () => boolean) {
    const { beforeApprove, task: definition } = details
    let saved: Row | undefined
    const saveIt: SaveForTask = async (send) => !!(saved = await save(task, send, isOver))
    const barrier = await beforeApprove?.(read, saveIt, env)
    if (barrier) task.barred = barrier
    if (isOver()) return
    const decided = saved ?? read
    const question = nextStepQuestion(definition!, decided, id, env)
    const condition = JSON.stringify(reads.condition(decided))
    await openApproval(screen, task, { ...question, condition, taskid: task.id })
  }

  async function approve() {
    if (busy.value) return
    busy.value = true
    const mine = ++presses
    const isOver = () => mine !== presses || screen.closed
    const before = reads.reading()
    // The details wait for the end of an input before they take over what was read.
    ;(document.activeElement as HTMLElement | null)?.blur()
    try {
      if (record.waiting || record.problem) await whileLoading('加载中...', reads.read, { mask: !editedOf(env) })
      if (isOver() || !(await reads.shownWhole()) || isOver()) return
      const reading = reads.reading()!
      if (before && reading !== before && (await guard()).saysOtherwise(reading.held(), before))
        return toast('记录已更新，请查看后再审批')
      const name = labelOf(details.task!.taskname, record.value!, env)
      task = takeUp({ id: env.query.taskID ?? '', name, recordId: id, history: history.value, reading })
      await handOver(task, record.value!, isOver)
    } catch (error) {
      const { leaveIfOver, LookAgain } = await guard()
      const reading = reads.reading()
      if (reading && !reading.asLoaded()) void reads.read()
      if (!(error instanceof LookAgain)) await leaveIfOver(error, screen, 1)
    } finally {
      if (mine === presses) busy.value = false
    }
  }

  /** The handler's input is on its way. */
  const saving = computed(() => busy.value && !!editedOf(env))
  return { decidable, busy, saving, approve }
}
