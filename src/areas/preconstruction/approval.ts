import { approvalPreProjectRegister } from '@/server/api/records'
import type { ApprovalPart } from '@/workflow/approval/parts'

export default {
  followUp: {
    name: '同步项目注册',
    // Every approver's decision sends it again, so only the last one has to arrive.
    optional: ({ operationtype }) => operationtype === 'next',
    send: ({ file_id }) => approvalPreProjectRegister({ prId: file_id }),
  },
} satisfies ApprovalPart
