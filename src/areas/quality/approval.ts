import { Refusal } from '@/server/errors'
import type { ApprovalPart } from '@/workflow/approval/parts'
import { photoIdsNow, photosNow } from '@/workflow/approval/photos'
import { idsOf } from '@/workflow/uploads'
import { updateRectifyPic } from './api'
import { afterPhotos } from './photos'
import RectifyPart from './RectifyPart.vue'

export default {
  part: RectifyPart,
  start: async (task) => (task.photos.count = (await photosNow(task, afterPhotos(task.record))).files.length),
  // Whoever gets his own finding back has rectified nothing.
  check: ({ photos, record }) => (photos.count === 0 && record.qsrState != 2 ? '请上传文件' : undefined),
  /** With the first photos the finding gets their relation, of which the flow has to know too. */
  valuesOf: (_, record, { photos }) =>
    photos.count ? { qsrRectifyPic: record.qsrRectifyPic || photos.relationID || afterPhotos(record) } : {},
  renew: async (task) => ({ qsrRectifyPicIds: await photoIdsNow(task, afterPhotos(task.record)) }),
  /** The photos stay as they are if they can't be read, or if others have just given the record another relation. */
  async save(record, task) {
    const { qsrId, qsrRectifyPicIds } = record
    const relation = afterPhotos(record)
    if (qsrRectifyPicIds === undefined || (!task.entered && relation !== afterPhotos(task.record))) return
    if (!qsrRectifyPicIds && task.photos.count) throw new Refusal('整改后照片已被他人移除，请返回核对')
    if (!qsrRectifyPicIds && !task.photos.relationID) return
    await updateRectifyPic({
      qsrId,
      qsrRectifyPic: relation,
      qsrRectifyPicIds,
    })
  },
  photos: {
    relation: afterPhotos,
    save: ({ qsrId }, { relationID, files }) =>
      updateRectifyPic({ qsrId, qsrRectifyPic: relationID, qsrRectifyPicIds: idsOf(files) }),
  },
} satisfies ApprovalPart
