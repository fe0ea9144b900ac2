import type { ApprovalPart } from '@/workflow/approval/parts'
import { approvalPreProjectRegister } from './api'

export default {
  followUp: {
    name: '同步项目注册',
    // Everybody who passes the task on or is consulted sends it too, so only the last approver's has to arrive.
    optional: ({ operationtype }) => operationtype !== 'end',
    send: ({ file_id }) => approvalPreProjectRegister({ prId: file_id }),
  },
} satisfies ApprovalPart
