import { GetConfigValuesByCodes } from '@/server/api/config'
import { BjPushContractWhenConPay, getConPayBypayId } from '@/server/api/contracts'
import { Refusal } from '@/server/errors'
import type { ApprovalPart } from '@/workflow/approval/parts'

export default {
  /** When a payment's flow ends, the server is asked to push the payment on, if `BJPayPushstatus` is "1". */
  followUp: {
    name: '推送支付信息',
    async due({ operationtype, file_id }, answered) {
      if (operationtype !== 'end') return false
      if ((await GetConfigValuesByCodes({ codes: 'BJPayPushstatus' }))?.BJPayPushstatus !== '1') return false
      // In the history, a step that ended the flow looks the same as one that passed the payment on.
      if (!answered && (await getConPayBypayId({ payId: file_id }))?.payState != 7)
        throw new Refusal('这笔支付的审批流程还没有结束')
      return true
    },
    send: ({ file_id }) => BjPushContractWhenConPay({ payId: file_id }),
  },
} satisfies ApprovalPart
