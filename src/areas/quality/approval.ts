import { filesOf } from '@/server/api/flow'
import type { ApprovalPart } from '@/workflow/approval/parts'
import { photoIdsNow } from '@/workflow/approval/photos'
import { idsOf } from '@/workflow/uploads'
import { updateRectifyPic } from './api'
import RectifyPart from './RectifyPart.vue'

export default {
  part: RectifyPart,
  /** Starts with the existing photos' ids. A record without a relation for them gets one with its first upload. */
  start: async ({ record: { qsrRectifyPic } }) => ({
    qsrRectifyPicIds: qsrRectifyPic ? idsOf(await filesOf([qsrRectifyPic])) : '',
  }),
  check: ({ values }) => (values.qsrRectifyPicIds === '' ? '请上传文件' : undefined),
  renew: async (task) => ({
    qsrRectifyPicIds: await photoIdsNow(task, task.record.qsrRectifyPic, task.values.qsrRectifyPicIds),
  }),
  /** If the stored photos couldn't be read and the handler went on without them, they stay as they are. */
  async save({ qsrId, qsrRectifyPic, qsrRectifyPicIds }, { values }) {
    if (values.qsrRectifyPicIds !== undefined) await updateRectifyPic({ qsrId, qsrRectifyPic, qsrRectifyPicIds })
  },
} satisfies ApprovalPart
