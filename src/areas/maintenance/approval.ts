import { createOrUpdateMaintenanceRecord } from '@/server/api/records'
import type { ApprovalPart } from '@/workflow/approval/parts'
import RepairPart from './RepairPart.vue'

export default {
  part: RepairPart,
  shown: ({ record, payload }) => !!record.mrRepairUid && String(record.mrRepairUid) === String(payload.user_id),
  save: (record) => createOrUpdateMaintenanceRecord(record),
} satisfies ApprovalPart
