import { createOrUpdateMaintenanceRecord } from '@/server/api/records'
import type { ApprovalPart } from '@/workflow/approval/parts'
import { photoIdsNow } from '@/workflow/approval/photos'
import RepairPart from './RepairPart.vue'

export default {
  part: RepairPart,
  shown: ({ record, payload }) => !!record.mrRepairUid && String(record.mrRepairUid) === String(payload.user_id),
  names: { mrCost: '费用', mrRepairFeedback: '维修人员工作反馈' },
  renew: async (task) =>
    task.entered && { mrPicAfterIds: await photoIdsNow(task, task.record.mrPicAfter, task.record.mrPicAfterIds) },
  save: (record) => createOrUpdateMaintenanceRecord(record),
} satisfies ApprovalPart
