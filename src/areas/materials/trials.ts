import type { Row } from '@/records'
import type { Trials } from '../trials'

/** A sample record names its application as a queued line does. */
const fromQueue = { query: { form: (list: Row) => ({ list }) } }

export default {
  'pageG/MaterialEquipment/EnterInspection': fromQueue,
  'pageG/MaterialEquipment/WitnessInspection': fromQueue,
} satisfies Trials
