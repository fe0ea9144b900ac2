import { GetConfigValuesByCodes } from '@/server/api/config'
import { BjPushContractWhenConPay } from '@/server/api/contracts'
import type { ApprovalPart } from '@/workflow/approval/parts'

export default {
  /** When a payment's flow ends, the server is asked to push the payment on, if `BJPayPushstatus` is "1". */
  followUp: {
    name: '推送支付信息',
    due: async ({ operationtype }) =>
      operationtype === 'end' && (await GetConfigValuesByCodes({ codes: 'BJPayPushstatus' }))?.BJPayPushstatus === '1',
    send: ({ file_id }) => BjPushContractWhenConPay({ payId: file_id }),
  },
} satisfies ApprovalPart
