import { approvalPreProjectRegister } from '@/server/api/records'
import type { ApprovalPart } from '@/workflow/approval/parts'

export default {
  followUp: ({ file_id }) => approvalPreProjectRegister({ prId: file_id }),
} satisfies ApprovalPart
