import { GeneralContract01 } from '@/areas/contracts/GeneralContract01'
import type { Row } from '@/records'
import { decide, openTask, toApproval } from './approve'
import { sampleOf, startFlow } from './platform'
import { enter } from './screens'

/** A contract's details as its last handler sees them, who may correct the amounts and the payment plan. */
export async function contractToCorrect(values: Row) {
  const { conId } = await sampleOf(GeneralContract01, { conType: '0701', ...values })
  await startFlow(conId, 'GeneralContract01')
  const page = await enter()
  await openTask(page, conId)
  await toApproval(page)
  await decide(page)
  await openTask(page, conId)
  return { conId, page }
}
