import { ref, shallowRef } from 'vue'
import { onBack, useScreen } from '@/navigation'
import { toast, whileLoading } from '@/ui/feedback'
import type { Task } from '../handover'
import type { Upload } from '../uploads'
import { bindFiles } from './bind'
import { useOpinion } from './useOpinion'

export interface Sent {
  /** What the files are bound to. */
  taskProseeid: string
  /** What the handler is told. */
  notice: string
}

/** What all decisions share: an opinion, files that begin empty, one press for one decision, and the way back to the list. */
export function useDecision(task: Task, kind: 'accept' | 'reject' | 'consult' | 'endConsult') {
  const screen = useScreen()
  const { opinion, forget } = useOpinion(`${kind} ${task.id}`)
  const upload = shallowRef<Upload>({ relationID: '', files: [] })
  const busy = ref(false)

  // Whoever left a decision on its way would find its task again, decided already.
  onBack(() => busy.value)

  async function submit(send: (opinion: string) => Promise<Sent>, objection?: string) {
    if (busy.value) return
    const fault = opinion.value.trim() ? objection : '意见不能为空!'
    if (fault) return toast.fail(fault)
    busy.value = true
    const { taskProseeid, notice } = await whileLoading('提交中...', () => send(opinion.value)).catch((error) => {
      busy.value = false
      throw error
    })
    forget()
    toast.success(notice)
    const shown = new Promise<void>((resolve) => screen.later(1000, resolve))
    const binding = { fileid: task.payload.filseId, taskProseeid, uid: task.payload.user_id }
    if (upload.value.files.length) await bindFiles(upload.value, binding)
    // Nobody waits for an empty list, and the end of a consultation may name nothing to bind it to.
    else if (taskProseeid) void bindFiles(upload.value, binding)
    await shown
    screen.back(3)
  }

  return { opinion, upload, busy, submit }
}
