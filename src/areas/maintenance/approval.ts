/*
 * Lets the assigned repairer fill in cost, feedback and photos during an approval. `renew` and
 * `photos` agree on the photo relation through `afterPhotos`, and changes are stored with the
 * ordinary save call of the record.
 */
import type { ApprovalPart } from '@/workflow/approval/parts'
import { photoIdsNow } from '@/workflow/approval/photos'
import { idsOf } from '@/workflow/uploads'
import { createOrUpdateMaintenanceRecord } from './api'
import { afterPhotos } from './photos'
import RepairPart from './RepairPart.vue'

export default {
  part: RepairPart,
  // The first check matters: without it, a missing repairer and a missing user id would both turn
  // into 'undefined' and match. Comparing as strings lets the number 12 equal '12'.
  shown: ({ record, payload }) => !!record.mrRepairUid && String(record.mrRepairUid) === String(payload.user_id),
  names: { mrCost: '费用', mrRepairFeedback: '维修人员工作反馈' },
  /** A colleague who was asked for advice may pass the repair on with photos that nobody has saved yet. */
  async renew(task) {
    // The relation already on the record wins. Otherwise one is worked out from the record's id
    // and creation time.
    const mrPicAfter = afterPhotos(task.record)
    // Looks up the current ids, because photos may have been added after the record was last
    // saved. The ids on the record are passed along as the third argument.
    const mrPicAfterIds = await photoIdsNow(task, mrPicAfter, task.record.mrPicAfterIds)
    // With no photos and nothing entered there is nothing to renew. With something entered but no
    // photos, the object below is still returned.
    if (!mrPicAfterIds && !task.entered) return undefined
    // The relation is included only when there are ids, since spreading an empty string or
    // undefined adds no property. The record is thus not given a relation without photos.
    return { mrPicAfterIds, ...(mrPicAfterIds && { mrPicAfter }) }
  },
  save: (record) => createOrUpdateMaintenanceRecord(record),
  photos: {
    relation: afterPhotos,
    // Relation and ids are written in the same save, on top of the full record, so that neither
    // can point to photos the other does not know.
    save: (record, { relationID, files }) =>
      createOrUpdateMaintenanceRecord({ ...record, mrPicAfter: relationID, mrPicAfterIds: idsOf(files) }),
  },
} satisfies ApprovalPart
