import type { Row } from '@/records'
import type { Trials } from '../trials'

/** The form needs a line with an application's id (`eaId`). A sample record has that field, so it can stand in. */
const fromQueue = { query: { form: (list: Row) => ({ list }) } }

export default {
  'pageG/MaterialEquipment/EnterInspection': fromQueue,
  'pageG/MaterialEquipment/WitnessInspection': fromQueue,
} satisfies Trials
