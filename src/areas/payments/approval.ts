import { GetConfigValuesByCodes } from '@/server/api/config'
import { BjPushContractWhenConPay } from '@/server/api/contracts'
import type { ApprovalPart } from '@/workflow/approval/parts'

export default {
  /** A payment whose flow has ended is pushed where the server is set to. */
  async followUp({ file_id, operationtype }) {
    if (operationtype !== 'end') return
    const data = await GetConfigValuesByCodes({ codes: 'BJPayPushstatus' })
    if (data?.BJPayPushstatus === '1') await BjPushContractWhenConPay({ payId: file_id })
  },
} satisfies ApprovalPart
