import { ref, shallowRef } from 'vue'
import { onBack, useScreen } from '@/navigation'
import { toast, whileLoading } from '@/ui/feedback'
import { opinions, type Task } from '../handover'
import type { Upload } from '../uploads'
import { bindFiles } from './bind'

export interface Sent {
  /** What the files are bound to. */
  taskProseeid: string
  /** What the handler is told. */
  notice: string
}

/** What all decisions share: an opinion, files that begin empty, one press for one decision, and the way back to the list. */
export function useDecision(task: Task) {
  const screen = useScreen()
  const opinion = ref('')
  const upload = shallowRef<Upload>({ relationID: '', files: [] })
  const busy = ref(false)
  let decided = false

  // A decided task has nothing left to go back to but the list.
  onBack(() => decided)

  async function submit(send: (opinion: string) => Promise<Sent>, objection?: string) {
    if (busy.value) return
    const fault = opinion.value.trim() ? objection : '意见不能为空!'
    if (fault) return toast.fail(fault)
    busy.value = true
    try {
      const { taskProseeid, notice } = await whileLoading('提交中...', () => send(opinion.value))
      decided = true
      opinions.drop(task.id)
      toast.success(notice)
      const shown = new Promise<void>((resolve) => screen.later(1000, resolve))
      // The end of a consultation may name nothing that an empty list could be bound to.
      if (taskProseeid || upload.value.files.length)
        await bindFiles(upload.value, { fileid: task.payload.filseId, taskProseeid, uid: task.payload.user_id })
      await shown
      screen.back(3)
    } finally {
      busy.value = decided
    }
  }

  return { opinion, upload, busy, submit }
}
