/*
 * Notes that the second repair edition keeps the code 'MaintenanceRecord', which differs from its
 * directory name.
 */
import type { Trials } from '../trials'

export default {
  'pageC/Maintenance/MaintenanceRecord_QRTZ': { odd: { code: 'MaintenanceRecord' } },
} satisfies Trials
