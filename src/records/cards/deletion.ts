import { top } from '@/navigation/stack'
import type { Api } from '@/server/request'
import { confirmed } from '@/ui/confirmed'
import { toast } from '@/ui/feedback'
import type { RowAction } from '../types'

/** The button that deletes a row on the server, after a question. `noun` is what the question calls it. */
export const deletion = (remove: Api, key: string, noun: string, show?: RowAction['show']): RowAction => ({
  label: '删除',
  show,
  async run(row, on) {
    const question = { message: `确定删除这条${noun}吗？删除后不能恢复。`, confirmButtonText: '删除' }
    if (!(await confirmed(question, top.value))) return
    try {
      toast.success((await on.write(() => remove.withMessage({ [key]: row[key] }))).message || '删除成功')
    } finally {
      // Also after a lost answer, since the record may be gone.
      await on.reload()
    }
  },
})
