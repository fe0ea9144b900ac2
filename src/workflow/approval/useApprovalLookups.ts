import { ref, shallowRef } from 'vue'
import type { Screen } from '@/navigation'
import { Cancelled, Failure } from '@/server/errors'
import { waitForLookups } from '@/server/lookups'
import { tell } from '@/ui/confirmed'
import { whileLoading } from '@/ui/feedback'
import type { Task } from '../handover'
import { partsOf, shownFor, type ApprovalPart } from './parts'
import { changedSince, resume, startOver } from './overlay'
import { lookAhead, readFlow, readStep, type Allowed, type Tolerant } from './steps'

/** Loads what the approval screen needs: the current step, the area's parts, and the flow's next steps. */
export function useApprovalLookups(task: Task, screen: Screen) {
  const parts = shallowRef<ApprovalPart[]>()
  const allowed = shallowRef<Allowed>()
  const consulting = ref<boolean>()
  const stepMissing = ref(false)
  const waiting = ref(false)
  /** The lookups that failed, by the name that the user is told. */
  const missing = shallowRef<Record<string, Failure>>({})

  const tolerant: Tolerant = (name, call) =>
    call.catch((error) => {
      if (!(error instanceof Failure)) throw error
      missing.value = { ...missing.value, [name]: error }
      return undefined
    })

  /** Starts the parts that apply to this step. What the handler has entered, even at an earlier visit, stays. */
  async function startParts() {
    const shown = (await partsOf(task.payload.templatecode)).filter(shownFor(task))
    for (const part of shown) if (part.part) resume(part, task)
    await Promise.all(shown.map((part) => part.start?.(task)))
    if (!screen.closed) parts.value = shown
  }

  /** Shows the record's values again in place of what the handler has entered. */
  async function beginAnew() {
    const { condition } = task.payload
    const news = await whileLoading('加载中...', () => startOver(task, screen))
    parts.value = undefined
    // The next steps may be others for the record as it is by now.
    if (task.payload.condition !== condition) allowed.value = undefined
    await (allowed.value ? tolerant('审批内容', startParts()) : readAnew())
    if (news.length) await tell(changedSince(news), screen)
  }

  async function readStepAndParts() {
    if (parts.value && !stepMissing.value) return
    const step = await tolerant('审批环节', readStep({ taskid: task.id, templatecode: '' }))
    if (screen.closed) return
    task.step = step ?? task.step
    stepMissing.value = !step
    await tolerant('审批内容', startParts())
  }

  async function readNext(mine: number) {
    const flow = tolerant('流程信息', readFlow(task))
    const ahead = lookAhead(task, flow, () => screen.pause(500), tolerant)
    consulting.value = task.consulting = (await flow)?.consulting ?? !!task.consulting
    const { payload, next, operationType, ...rest } = await ahead
    if (screen.closed || mine !== turn) return
    Object.assign(task, { payload, next, operationType })
    allowed.value = rest
  }

  let turn = 0
  let reading: Promise<unknown>
  function readAnew() {
    const mine = ++turn
    waiting.value = true
    missing.value = {}
    reading = Promise.all([readStepAndParts(), readNext(mine)]).finally(() => mine === turn && (waiting.value = false))
    return reading
  }
  const read = () => (waiting.value ? reading : readAnew())

  /** Waits for the lookups, and repeats them if some failed. If they fail again, the user may go on without them. */
  async function ready(question = '缺少这些信息，本环节要填写的内容、下一步及其办理人可能不正确。仍要继续吗？') {
    const incomplete = !allowed.value || !parts.value || Object.keys(missing.value).length > 0
    if (waiting.value || incomplete) await whileLoading('数据加载中...', read)
    if (screen.closed) throw new Cancelled()
    const failed = Object.entries(missing.value).map(([name, error]) => [name, () => Promise.reject(error)])
    await waitForLookups(Object.fromEntries(failed), question)
  }

  void read()
  return { parts, allowed, consulting, stepMissing, waiting, missing, read, ready, beginAnew }
}
