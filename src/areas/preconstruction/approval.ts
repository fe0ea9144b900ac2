import { approvalPreProjectRegister } from '@/server/api/records'
import type { ApprovalPart } from '@/workflow/approval/parts'

export default {
  followUp: { name: '同步项目注册', send: ({ file_id }) => approvalPreProjectRegister({ prId: file_id }) },
} satisfies ApprovalPart
